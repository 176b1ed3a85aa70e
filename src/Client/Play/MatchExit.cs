namespace Courtlark.Client;

/// <summary>The way out of a match, whatever its display. The match waits while the player is asked, unless others play it too.</summary>
public sealed class MatchExit(MatchView view)
{
    /// <summary>Panel depth of the warning: above all screens.</summary>
    const int WARNING_DEPTH = short.MaxValue;

    readonly GameMatch match = view.match;

    /// <summary>Open while the player is asked whether he leaves.</summary>
    SceneObject? question;

    /// <summary>A course had paused the match before he was asked, and it stays paused if he doesn't leave.</summary>
    bool staysHeld;

    /// <summary>The server knows that the player no longer watches.</summary>
    bool isSend;

    /// <summary>Seconds since the display came up.</summary>
    public float watchMatchTime { get; set; }

    static Client Client => GameSystem.Instance.mClient!;

    /// <summary>Room games show no pause button, and a viewer may have hidden it, but they can be left.</summary>
    bool MayLeaveByKey => !match.over && !match.IsInState(MatchState.State.eOver)
        && (view.IsOthersMatch || match.leagueType is not (Core.LeagueType.LT_PRACTISE or Core.LeagueType.LT_CAREER));

    /// <summary>The match is over, and its result will lead out by itself. No result follows a replay.</summary>
    bool AwaitsResult => !view.IsOthersMatch && match.IsInState(MatchState.State.eOver) && (match.m_config.isPVP || MatchMsgCenter.matchResultSent);

    /// <summary>Watched long enough for today's reward, or has it already.</summary>
    bool HasEarnedReward => watchMatchTime >= GameSystem.Instance.CommonConfig.GetUInt("gWatchMatchRewardTime") * 60
        || MainPlayer.Instance.watchMatchInfo is { day_award_state: 2 or 3 };

    /// <summary>What leaving now would cost; null when it costs nothing.</summary>
    string? Warning =>
        match.isWatching && !HasEarnedReward ? "STR_WATCH_MATCH_TIME_NOT_ENOUGH"
        : match.leagueType == Core.LeagueType.LT_QUALIFYING && !view.IsOthersMatch && !AwaitsResult ? "STR_LEAVE_RANKED"
        : null;

    /// <summary>The pause key presses the pause button, or the open dialog's go-on button.</summary>
    public void Toggle(SceneObject? pauseButton)
    {
        if (question is { ActiveInScene: true })
            Press(question.Need("Window/continue_btn"));
        // Not yet under the loading screen: when it closes, the match would begin behind the question.
        else if (match.running && pauseButton != null && FocusFrame.Topmost == null && (pauseButton.ActiveInScene || MayLeaveByKey))
            Press(pauseButton);

        static void Press(SceneObject button) => button.On.Click?.Invoke(button);
    }

    public void OnExit(SceneObject button)
    {
        staysHeld = Client.pause && !view.IsOthersMatch;
        if (!view.IsOnlineMatch && !match.isReferee)
            Hold(true);
        var dialog = CommonFunction.PopPauseDlg(UIManager.Instance?.m_uiRootBasePanel, OnConfirmExit, OnCancelExit);
        question = dialog?.Object;

        // The dialog's script reads them when it starts, one frame later.
        dialog?.table?.Set("isWatching", match.isWatching);
        dialog?.table?.Set("isRefree", match.isReferee);
        dialog?.table?.Set("isAudience", view.IsOthersMatch);
        if (view.IsOnlineMatch)
            dialog?.table?.Set("companions", match.accIDList.Count(id => !string.IsNullOrEmpty(id) && !match.IsOffline(id)) - 1);
    }

    /// <summary>While a warning is open the match stays paused, too.</summary>
    void OnConfirmExit(SceneObject button)
    {
        if (Warning is { } warning)
            CommonFunction.ShowPopupMsg(CommonFunction.GetConstString(warning), null, _ => Leave(), OnCancelExit,
                CommonFunction.GetConstString("BUTTON_LEAVE"), CommonFunction.GetConstString("BUTTON_STAY")).Raise(WARNING_DEPTH);
        else
            Leave();
    }

    void Leave()
    {
        Client.pause = false;
        // Without a link nobody answers, and whoever presses again has had no answer. The server sees him back in the hall.
        if (match.isWatching && (isSend || !GameSystem.Instance.mNetworkManager!.connPlat))
            GameMsgHandler.LeaveOthersMatch();
        else if (match.isWatching)
            OnExitWatchMatch();
        else if (match.isReferee)
            MatchMsgCenter.SendWatchGameExit(true);
        else if (!AwaitsResult)
            MatchMsgCenter.OptionExitMatch();
    }

    void OnCancelExit(SceneObject button) => Hold(staysHeld);

    /// <summary>Pauses or resumes the match, and keeps the play bar of a watched match or a replay in step.</summary>
    void Hold(bool held)
    {
        Client.pause = held;
        if (view.IsOthersMatch)
            WatchManager.Instance.TogglePlay(!held);
    }

    /// <summary>Also called at the end of a watched match.</summary>
    public void OnExitWatchMatch()
    {
        if (isSend)
            return;
        MatchMsgCenter.SendWatchTimeReq(watchMatchTime);
        MatchMsgCenter.SendWatchGameExit(true);
        isSend = true;
    }
}
