namespace Courtlark.Client;

/// <summary>A label on the court that shows the score, the followed team's points first. In a block storm only the blocker has points.</summary>
public sealed class ScoreSign : Component
{
    protected override void OnLateFrame()
    {
        if (GameSystem.Instance.mClient?.mCurMatchView is { Points: var (left, right) } view)
            Object.Need<Label>().Text = view is MatchView_BlockStorm ? $"{left}" : $"{left:d2} {right:d2}";
    }
}
