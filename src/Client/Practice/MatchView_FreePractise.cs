namespace Courtlark.Client;

/// <summary>The view of free practice: alone on the court, without scores, for as long as one likes.</summary>
public sealed class MatchView_FreePractise : MatchView
{
    public MatchView_FreePractise(GameMatch match) : base(match) => m_bShowGoalUIEffect = false;

    public override bool EnableOpeningShow => false;
    protected override bool EnableLoadingCards => false;

    protected override void CreateCustomGUI()
    {
        base.CreateCustomGUI();
        m_uiMatch?.VisibleScoreBoardUI(false);
    }
}
