namespace Courtlark.Client;

/// <summary>A label on the court that shows the score, the followed team's points first.</summary>
public sealed class ScoreSign : Component
{
    protected override void OnLateFrame()
    {
        if (GameSystem.Instance.mClient?.mCurMatchView?.Points is var (left, right))
            Object.Need<Label>().Text = $"{left:d2} {right:d2}";
    }
}
