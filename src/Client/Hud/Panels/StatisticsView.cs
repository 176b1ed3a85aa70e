namespace Courtlark.Client;

/// <summary>Keeps the main role's figures on the display, in the leagues that count them.</summary>
public class StatisticsView : ViewBase, PlayerActionEventHandler.IListener, UBasket.IListener
{
    const uint DOUBLE_FIGURES = 10;

    readonly GameMatch _match;
    readonly MatchView _matchView;
    readonly IMatchUI? _uiMatch;

    public StatisticsView(MatchView matchView) : base(0)
    {
        (_matchView, _match, _uiMatch) = (matchView, matchView.match, matchView.m_uiMatch);
        InitAllStatisticsData();
    }

    public override string name => "StatisticsView";

    public virtual bool EnableStatisticsData() => _match.HasFigures
        && _match.leagueType is Core.LeagueType.LT_REGULAR or Core.LeagueType.LT_QUALIFYING or Core.LeagueType.LT_ROOM
            or Core.LeagueType.LT_WEEKMATCH or Core.LeagueType.LT_TEMPMATCH or Core.LeagueType.LT_CHAMPIONSHIP or Core.LeagueType.LT_GRADECUP;

    protected override void RegisterListeners()
    {
        _match.mCurScene.mBasket.AddListener(this);
        foreach (var player in _match.playerMgr.m_Players)
            player.eventHandler.AddListener(this);
    }

    protected override void UnregisterListeners()
    {
        foreach (var player in _match.playerMgr.m_Players)
            player.eventHandler.RemoveListener(this);
        _match.mCurScene.mBasket.RemoveListener(this);
    }

    public void InitAllStatisticsData()
    {
        _uiMatch?.EnableStatisticsVisible(EnableStatisticsData());
        UpdateStatistics(true);
    }

    /// <param name="init">Filled for the first time, or for another player: nothing unfolds.</param>
    public void UpdateStatistics(bool init)
    {
        // A viewer has a board of his own, which shows them in every match.
        if (_uiMatch == null || !EnableStatisticsData() && !_matchView.IsOthersMatch || _matchView.mainRole is not { } role)
            return;
        var figures = role.mStatistics;
        var (score, rebound, assist, block) =
            (figures.total_score, figures.success_rebound_times, figures.secondary_attack, figures.success_block_times);
        Log.Info($"UpdateStatistics,score:{score},rebound:{rebound},block:{block},assist{assist},init{init}");
        _uiMatch.UpdateStatistics(score, rebound, assist, block, init);
        _uiMatch.UpdateStatisticsAchieveMent(GetPlayerAchieveMent(role));
    }

    public static AchieveMent GetPlayerAchieveMent(Player player)
    {
        var figures = player.mStatistics;
        uint[] counted = [figures.total_score, figures.success_rebound_times, figures.success_block_times, figures.secondary_attack];
        return counted.Count(figure => figure >= DOUBLE_FIGURES) switch
        {
            2 => AchieveMent.Double_Double,
            3 => AchieveMent.Triple_Double,
            4 => AchieveMent.Quadruple_Double,
            _ => AchieveMent.None,
        };
    }

    void PlayerActionEventHandler.IListener.OnEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent is PlayerActionEventHandler.AnimEvent.eBlock or PlayerActionEventHandler.AnimEvent.eRebound)
            UpdateStatistics(false);
    }

    void UBasket.IListener.OnGoal(UBasket basket, UBasketball ball)
    {
        if (_match.IsInState(MatchState.State.ePlayerCloseUp) || ball.m_actor is not { } scorer)
            return;
        UpdateStatistics(false);
        if (_match.IsInState(MatchState.State.eGoal))
            _uiMatch?.UpdateStatisticsGlory(scorer);
    }
}
