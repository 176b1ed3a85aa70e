using Courtlark.Match;

namespace Courtlark.Play;

/// <summary>What happens in a match, in a word each: "shot", "steal" ... What a person did himself begins with "own".</summary>
sealed class Moments : UBasketball.IListener, UBasket.IListener, Player.IListener, GameMatch.IListener
{
    readonly GameMatch match;
    readonly Func<Player?> own;
    readonly Action<string> tell;

    public Moments(GameMatch match, Func<Player?> own, Action<string> tell)
    {
        (this.match, this.own, this.tell) = (match, own, tell);
        match.mCurScene.mBall?.AddListener(this);
        match.mCurScene.mBasket.AddListener(this);
        foreach (var player in match.playerMgr.m_Players)
            player.AddListener(this);
    }

    void Tell(string what, Player? who) => tell(who != null && who == own() ? "own " + what : what);

    public void OnPass() => Tell("pass", match.mCurScene.mBall!.m_actor);
    public void OnShoot(Player shooter) => Tell("shot", shooter);
    public void OnDunk() => Tell("dunk", match.mCurScene.mBall!.m_actor);
    public void OnBlock(Player blocker) => Tell("block", blocker);
    public void OnGoal(UBasket basket, UBasketball ball) => Tell("goal", ball.m_actor);
    public void OnNoGoal(UBasket basket, UBasketball ball) => Tell("miss", ball.m_actor);

    public void OnStatisticsUpdated(PlayerStatistics.StatType type, PlayerStatistics statistics)
    {
        if (type is PlayerStatistics.StatType.Rebound or PlayerStatistics.StatType.Steal)
            Tell(type.ToString().ToLowerInvariant(), statistics.player);
    }
}
