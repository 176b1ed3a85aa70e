namespace Courtlark.Client;

/// <summary>Alone on the court, without scores, for as long as one likes.</summary>
public sealed class MatchView_FreePractise : MatchView
{
    public MatchView_FreePractise(GameMatch match) : base(match) => m_bShowGoalUIEffect = false;

    public override bool EnableOpeningShow => false;

    static Client? Client => GameSystem.Instance.mClient;

    protected override void CreateCustomGUI()
    {
        base.CreateCustomGUI();
        m_uiMatch?.VisibleScoreBoardUI(false);
        m_uiMatch?.goExit?.On.Click = OnExit;
    }

    void OnExit(SceneObject button)
    {
        Client?.pause = true;
        CommonFunction.PopPauseDlg(UIManager.Instance?.m_uiRootBasePanel, OnConfirmExit, OnCancelExit);
    }

    void OnConfirmExit(SceneObject button)
    {
        Client?.pause = false;
        MatchMsgCenter.BackToHallByMatch(match);
    }

    void OnCancelExit(SceneObject button) => Client?.pause = false;
}
