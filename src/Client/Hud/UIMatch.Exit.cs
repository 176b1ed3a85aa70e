namespace Courtlark.Client;

/// <summary>The pause, and the way out.</summary>
public sealed partial class UIMatch
{
    /// <summary>Seconds spent with somebody else's match.</summary>
    float watchMatchTime;
    bool isSend;

    static Client? Client => GameSystem.Instance.mClient;

    /// <summary>Against people the match goes on behind the question.</summary>
    void OnExit(SceneObject go)
    {
        if (Client is not { mCurMatch: { } match } client)
            return;
        if (!match.m_config.isPVP || match.isWatching)
        {
            client.pause = true;
            if (match.isWatching)
                WatchManager.Instance.TogglePlay(false);
        }
        var question = CommonFunction.PopPauseDlg(UIManager.Instance?.m_uiRootBasePanel, OnConfirmExit, OnCancelExit);
        question?.table?.Set("isWatching", match.isWatching);
        question?.table?.Set("isRefree", match.isReferee);
    }

    void OnConfirmExit(SceneObject go)
    {
        Client?.pause = false;
        if (m_match is { isWatching: true } or { isReferee: true })
            OnExitWatchMatch(go);
        else if (m_match?.IsInState(MatchState.State.eOver) != true || !MatchMsgCenter.matchResultSent)
            MatchMsgCenter.OptionExitMatch();
    }

    void OnCancelExit(SceneObject go)
    {
        Client?.pause = false;
        if (Client is { mCurMatch.isWatching: true })
            WatchManager.Instance.TogglePlay(true);
    }

    void OnExitWatchMatch(SceneObject go)
    {
        if (isSend)
            return;
        isSend = true;
        MatchMsgCenter.SendWatchTimeReq(watchMatchTime);
        MatchMsgCenter.SendWatchGameExit(1);
    }
}
