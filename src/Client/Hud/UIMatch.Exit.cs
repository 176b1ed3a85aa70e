namespace Courtlark.Client;

/// <summary>The pause dialog, leaving the match, and the notices about spectators.</summary>
public sealed partial class UIMatch
{
    /// <summary>Panel depth of the warning: above all screens.</summary>
    const int QUESTION_DEPTH = short.MaxValue;

    /// <summary>Seconds spent in the spectating layout.</summary>
    float watchMatchTime;
    SceneObject? refereeChangeRole;
    Label? notifydrelLabel;

    /// <summary>The server knows that the player no longer watches.</summary>
    bool isSend;

    /// <summary>Open while the player is asked whether he leaves.</summary>
    SceneObject? question;

    static Client? Client => GameSystem.Instance.mClient;
    static bool IsWatching => Client is { mCurMatch.isWatching: true };

    /// <summary>Watched long enough for today's reward, or has it already.</summary>
    bool HasEarnedReward => watchMatchTime >= GameSystem.Instance.CommonConfig.GetUInt("gWatchMatchRewardTime") * 60
        || MainPlayer.Instance.watchMatchInfo is { day_award_state: 2 or 3 };

    void InitNotices()
    {
        notifydrelLabel = Object.Get<Label>("WatchNotify");
        notifydrelLabel?.Object.Active = false;
        refereeChangeRole = Object.Find("Referee");
        refereeChangeRole?.On.Click = OnChangeWatchRole;
        refereeChangeRole?.Active = false;
    }

    public void InitReferee() => refereeChangeRole?.Active = true;

    void OnChangeWatchRole(SceneObject go) => _matchView?.ChangeWatchRole();

    /// <summary>Names a new spectator.</summary>
    public void ShowWatchNotify(string drelName, uint watchCount)
    {
        if (notifydrelLabel == null)
            return;
        notifydrelLabel.Text = string.Format(CommonFunction.GetConstString("STR_NOTIFY_DREL"), CommonFunction.FilterDirtyWordFilter(drelName), watchCount);
        notifydrelLabel.Object.Active = true;
        notifydrelLabel.Object.Get<AlphaTween>()?.Restart();
    }

    /// <summary>A match against people goes on behind the dialog.</summary>
    void OnExit(SceneObject go)
    {
        if (Client is { mCurMatch: { } match } client && (!match.m_config.isPVP || match.isWatching))
        {
            client.pause = true;
            if (match.isWatching)
                WatchManager.Instance.TogglePlay(false);
        }
        question = PopPauseDlg(UIManager.Instance?.m_uiRootBasePanel, OnConfirmExit, OnCancelExit)?.Object;
    }

    /// <summary>The pause key presses the pause button, or the open dialog's go-on button.</summary>
    public void TogglePause()
    {
        var button = question is { ActiveInScene: true } ? question.Find("Window/continue_btn") : goExit;
        if (button != null && (button.ActiveInScene || MayLeaveByKey))
            button.On.Click?.Invoke(button);
    }

    /// <summary>Room games show no pause button, but they can be left.</summary>
    internal static bool MayLeaveByKey =>
        Client?.mCurMatch is { running: true, over: false, leagueType: not (Core.LeagueType.LT_PRACTISE or Core.LeagueType.LT_CAREER) } match
        && !match.IsInState(MatchState.State.eOver);

    /// <summary>The dialog's script reads its table when it starts, one frame later.</summary>
    public static LuaComponent? PopPauseDlg(SceneObject? parent, Action<SceneObject> outClick, Action<SceneObject> continueClick)
    {
        var question = CommonFunction.PopPauseDlg(parent, outClick, continueClick);
        question?.table?.Set("isWatching", IsWatching);
        question?.table?.Set("isRefree", Client is { mCurMatch.isReferee: true });
        if (Client is { mCurMatchView: { IsOnlineMatch: true, match: var match } })
            question?.table?.Set("companions", match.accIDList.Count(id => !string.IsNullOrEmpty(id)) - 1);
        return question;
    }

    void OnConfirmExit(SceneObject go)
    {
        Client?.pause = false;
        if (m_match is { isWatching: true } or { isReferee: true })
            StopWatching(m_match, go);
        else if (m_match?.IsInState(MatchState.State.eOver) != true || !m_match.m_config.isPVP && !MatchMsgCenter.matchResultSent)
            MatchMsgCenter.OptionExitMatch();
    }

    /// <summary>The exit notice waits for the warning's answer: the server ends the watching as soon as it hears it.</summary>
    void StopWatching(GameMatch match, SceneObject go)
    {
        if (!match.isWatching)
            MatchMsgCenter.SendWatchGameExit(true);
        else if (HasEarnedReward)
            OnExitWatchMatch(go);
        else
            CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("STR_WATCH_MATCH_TIME_NOT_ENOUGH"), null, OnExitWatchMatch, OnCancelExit)
                .Raise(QUESTION_DEPTH);
    }

    /// <summary>A replay goes on too, so its play bar must not stay on pause.</summary>
    void OnCancelExit(SceneObject go)
    {
        Client?.pause = false;
        if (IsWatching || TurnController.Instance.playMode == TurnController.PlayMode.Replay)
            WatchManager.Instance.TogglePlay(true);
    }

    void OnExitWatchMatch(SceneObject go)
    {
        if (isSend)
            return;
        MatchMsgCenter.SendWatchTimeReq(watchMatchTime);
        MatchMsgCenter.SendWatchGameExit(true);
        isSend = true;
    }
}
