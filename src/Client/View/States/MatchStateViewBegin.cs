namespace Courtlark.Client;

/// <summary>Counts down before a possession.</summary>
public sealed class MatchStateViewBegin : MatchView.IMatchStateView
{
    /// <summary>Metres to his place beyond which a player is put there at once.</summary>
    const float LONG_WAY = 9;

    /// <summary>Seconds for which the camera shows who faces whom; then it goes back, and has the whole court in view when play begins.</summary>
    const float FACING = 2;

    MatchView _matchView = null!;
    readonly BeginCounter counter = new();
    OpeningExchange exchange = null!;
    bool countsIn, isCounting, isWon;

    /// <summary>Seconds between two signs of joy or sorrow, and the time in this state at which the next one comes.</summary>
    const float MOOD_PAUSE = 1.4f;
    float nextMood;

    public MatchView matchView
    {
        set
        {
            _matchView = value;
            exchange = new(value);
        }
    }

    public MatchState.State state => MatchState.State.eBegin;

    public void Enter()
    {
        var match = _matchView.match;
        SkipLongWays();
        exchange.Begin();
        isCounting = false;
        if (match.m_stateMachine.m_curState is MatchStateBegin { needShowScreenShotAmin: true } && _matchView is { enabled: true, EnableScreenShotAnim: true, ShowsNextPlay: false }
            && _matchView.m_cam is { } camera)
            _matchView.ShowScreenShotAmination(camera.Object.Get<Camera>());
        _matchView.ShowsNextPlay = false;
        countsIn = _matchView.CountsIn;
        isWon = _matchView is { IsLastSecond: true, IsClose: false };
        nextMood = BeginCounter.SET_UP;
        if (_matchView.IsLastSecond && !isWon)
            _matchView.tipView?.ShowCenterTip("LastSecond");
    }

    /// <summary>Puts players who would have to cross the whole court in their places at once, and lets the picture dissolve.</summary>
    void SkipLongWays()
    {
        foreach (var player in _matchView.match.playerMgr.m_Players)
            if (_matchView.GetPlayerView(player.index) is { WayHome: > LONG_WAY } view)
            {
                view.EndErrand();
                _matchView.ShowsNextPlay = false;
            }
    }

    public void Update(float deltaTime)
    {
        if (isWon)
            ShowOutcome();
        if (!countsIn || _matchView.match.m_stateMachine.m_curState is not MatchStateBegin begin)
            return;
        var time = (float)begin.m_fCurTime;
        _matchView.m_cam?.StandsAside = time < FACING;
        exchange.Update(time, deltaTime);
        counter.Place(_matchView);
        if (isCounting || time < BeginCounter.SET_UP)
            return;
        isCounting = true;
        counter.Show(_matchView, "gameInterface_tip_a-start2", time - BeginCounter.SET_UP);
    }

    /// <summary>The last second can't change the result any more: the leading team is already glad, and the other one sad.</summary>
    void ShowOutcome()
    {
        if (_matchView.match.m_stateMachine.m_curState is not MatchStateBegin begin || (float)begin.m_fCurTime < nextMood)
            return;
        nextMood += MOOD_PAUSE;
        var winners = _matchView.GetWinTeam();
        foreach (var player in _matchView.match.playerMgr.m_Players)
            if (_matchView.GetPlayerView(player.index) is { IsOnErrand: false } one)
                if (player.m_team == winners)
                    one.Reaction.Applaud();
                else
                    one.Reaction.Rue();
    }

    public void Exit()
    {
        exchange.End();
        counter.End(_matchView);
    }

    /// <summary>The best player of the match; null before anybody has achieved anything.</summary>
    public Player? CalcMvp()
    {
        Player? best = null;
        var most = 0f;
        foreach (var player in _matchView.match.playerMgr.m_Players)
        {
            var figures = player.mStatistics;
            var estimate = figures.success_block_times * 1.9f + figures.total_score + figures.secondary_attack * 2.1f + figures.success_steal_times * 2.5f;
            if (estimate > most)
                (best, most) = (player, estimate);
        }
        return best;
    }
}
