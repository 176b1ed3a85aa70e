namespace Courtlark.Client;

/// <summary>The scream score on its way to a bonus star, as a plain bar.</summary>
public sealed class UIScreamScoreProgessBar : Component
{
    Slider _progressBar = null!;

    protected override void OnCreated() => _progressBar = Object.Need<Slider>();

    protected override void OnEnabled()
    {
        var ladder = GameSystem.Instance.qualifyingNewerConfig;
        var score = MainPlayer.Instance.QualifyingNewerScreamScore;
        var full = ladder.GetGrade(MainPlayer.Instance.QualifyingNewerScore) is { } grade ? ladder.GetAddStarScreamScore(grade.sub_section) : 0;
        _progressBar.Value = full == 0 ? 0 : (float)score / full;
        Object.Get<Widget>()?.Alpha = score == 0 ? 0 : 1;
    }
}
