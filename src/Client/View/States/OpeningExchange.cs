namespace Courtlark.Client;

/// <summary>As on any street court, the defender of whoever begins gets the ball during the countdown, and gives it back.</summary>
sealed class OpeningExchange(MatchView view)
{
    public const string GIVE = "giveBall", RETURN = "returnBall";

    /// <summary>Seconds of the countdown between which the exchange may start: all are in their places, and the ball will be back in time.</summary>
    const float EARLIEST = 1.6f, LATEST = 2.4f;

    /// <summary>Metres between the two, at most.</summary>
    const float FARTHEST = 4;

    /// <summary>Seconds into the clips at which the ball leaves one player's hands and reaches the other's: there, and back.</summary>
    static readonly (float Leaves, float Arrives) there = (0.28f, 0.55f), back = (0.95f, 1.22f);

    const float END = 1.4f;

    /// <summary>Metres by which a ball rises on its way.</summary>
    const float RISE = 0.12f;

    PlayerView? holder, guard;
    float time;
    bool isOver;

    public void Begin() => (isOver, time) = (false, 0);

    /// <param name="counted">Seconds since the players were placed.</param>
    public void Update(float counted, float deltaTime)
    {
        if (holder != null)
            time += deltaTime;
        else if (!isOver && counted is > EARLIEST and < LATEST)
            TryStart();
        if (time >= END)
            End();
    }

    void TryStart()
    {
        if (view.match.mCurScene.mBall is not { m_owner: { m_defenseTarget: { } rival } owner } || (float)owner.GetDistToOther(rival) > FARTHEST
            || view.GetPlayerView(owner.index) is not { IsOnErrand: false } own || view.GetPlayerView(rival.index) is not { IsOnErrand: false } other)
            return;
        (holder, guard) = (own, other);
        own.animView?.Gesture(GIVE);
        other.animView?.Gesture(RETURN);
        view.ballView?.Lend(Place);
    }

    Vector3 Place()
    {
        Vector3 own = holder!.Hands, other = guard!.Hands;
        var (leaves, arrives) = time < (there.Arrives + back.Leaves) / 2 ? there : back;
        var share = Math.Clamp((time - leaves) / (arrives - leaves), 0, 1);
        var (from, to) = leaves == there.Leaves ? (own, other) : (other, own);
        return Vector3.Lerp(from, to, share) + 4 * RISE * share * (1 - share) * Vector3.UnitY;
    }

    /// <summary>Returns the ball to where the match has it.</summary>
    public void End()
    {
        isOver = true;
        if (holder == null)
            return;
        holder.animView?.Gesture(null);
        guard?.animView?.Gesture(null);
        view.ballView?.Lend(null);
        (holder, guard, time) = (null, null, 0);
    }
}
