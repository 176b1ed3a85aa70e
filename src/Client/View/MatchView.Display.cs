namespace Courtlark.Client;

/// <summary>The view of a match. This part brings the HUD and the on-screen controller.</summary>
public partial class MatchView
{
    const int SCORE_GAP = 8;

    /// <summary>Shows HUD and controller; creates them on first use.</summary>
    protected void CreateGUI()
    {
        ShowDisplay();
        if (m_uiController != null)
            m_uiController.Object.Active = true;
        else if (!IsOthersMatch)
            CreateUIController();
    }

    void ShowDisplay()
    {
        if (m_uiMatch != null)
        {
            m_uiMatch.displayObject.Active = true;
            ShowTime(m_uiMatch);
        }
        else
        {
            CreateCustomGUI();
            m_uiMatch?.goExit?.On.Click = Exit.OnExit;
            if (_match.leagueType is Core.LeagueType.LT_WEEKMATCH or Core.LeagueType.LT_MONTHMATCH or Core.LeagueType.LT_TEMPMATCH)
                m_uiMatch?.enableBack = false;
        }
    }

    /// <summary>The mode may have set its time after the display was built, and the clock stands still before play.</summary>
    void ShowTime(IMatchUI display)
    {
        var clock = _match.m_gameTime;
        display.UpdateGameTime((float)clock.remainingTime);
        if (clock.remainingTime == Number.max || clock.fakeInfiniteMode)
            display.ShowGameCounterUI(false);
    }

    /// <summary>Builds the display behind the loading screen, where it delays no play. It is drawn until the opening hides it.</summary>
    public void PrepareDisplay()
    {
        if (HasDisplayAhead)
            ShowDisplay();
    }

    /// <summary>What the pause key does.</summary>
    public void TogglePause() => Exit.Toggle(PauseButton);

    /// <returns>Whether a list of messages or of expressions was open.</returns>
    public bool CloseMessages() => m_uiMatch is UIMatch display && display.CloseMessages();

    protected virtual SceneObject? PauseButton => m_uiMatch?.goExit;

    protected virtual void CreateCustomGUI()
    {
        if (m_uiMatch != null)
            return;
        m_uiMatchResName = "Prefab/GUI/UIMatch";
        if (TakePart(m_uiMatchResName, null)?.GetBelow<UIMatch>(inactive: true) is not { } display)
        {
            Log.Error("create match UI failed.");
            return;
        }
        m_uiMatch = display;
        display.matchView = this;
        display.timerBoard?.isChronograph = true;
        ShowTime(display);
        display.spritePrefix = "gameInterface_figure_black";
        display.digitCount = 2;
        foreach (var board in (ScoreBoard_new?[])[display.leftScoreBoard, display.rightScoreBoard])
        {
            board?.gap = SCORE_GAP;
            board?.Initialize();
        }
        if (!HasChild((int)ViewType.Statistics))
            SetChild((int)ViewType.Statistics, new StatisticsView(this));
        display.enableBack = _match.leagueType is Core.LeagueType.LT_CAREER or Core.LeagueType.LT_PRACTISE or Core.LeagueType.LT_DARK_ROOM
            && GuideSystem.Instance.curModule == null;
        if (mainRole is { curTalentID: not 0 } role)
            display.ShowCurrentTalent(role.curTalentID, role);
    }

    protected virtual void CreateUIController()
    {
        var controller = TakePart(CONTROLLER, null);
        if (controller == null)
            Log.Error("Error -- create UI controller failed.");
        else
            GameSystem.Instance.mClient?.mInputManager.UiJoystick = controller.GetBelow<UIJoystick>(inactive: true);
        m_uiController = controller?.GetBelow<UController>(inactive: true);
    }
}
