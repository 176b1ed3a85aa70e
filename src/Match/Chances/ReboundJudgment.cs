namespace Courtlark.Match;

/// <summary>Decides, once a step, who of those going up for a rebound gets the ball: the nearest, or one of them by lot.</summary>
public class ReboundJudgment(GameMatch match)
{
    readonly List<Player> mReboundList = new(6);
    readonly List<Player> mWinners = new(2);
    readonly CallbackList<Action<Player?>> onJudgement = new();

    public void AddOnJudgedEvent(Action<Player?> callback) => onJudgement.Add(callback);
    public void RemoveOnJudgedEvent(Action<Player?> callback) => onJudgement.Remove(callback);

    /// <summary>A player who is added twice has twice the chance when several are equally near.</summary>
    public void AddToReboundList(Player player) => mReboundList.Add(player);

    /// <summary>Drops all candidates so far. Those added later still compete.</summary>
    public void ForceReboundWinner(Player player)
    {
        mReboundList.Clear();
        mReboundList.Add(player);
    }

    public void OnGameUpdate(UBasketball ball)
    {
        if (onJudgement.ToCall() is { Count: > 0 } callbacks)
        {
            var winner = CalcWinner(ball);
            foreach (var callback in callbacks)
                callback(winner);
        }
        mReboundList.Clear();
        mWinners.Clear();
    }

    public void OnDestroy()
    {
        mReboundList.Clear();
        onJudgement.Clear();
    }

    Player? CalcWinner(UBasketball ball)
    {
        var best = Number.max;
        foreach (var player in mReboundList)
        {
            var distance = (ball.position - player.position).magnitude;
            if (distance > best)
                continue;
            if (distance < best)
                mWinners.Clear();
            mWinners.Add(player);
            best = distance;
        }
        return mWinners.Count switch
        {
            0 => null,
            1 => mWinners[0],
            _ => mWinners[match.m_random.Range(0, mWinners.Count)],
        };
    }
}
