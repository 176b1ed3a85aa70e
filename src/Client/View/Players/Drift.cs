namespace Courtlark.Client;

/// <summary>After a rebound the match keeps all others under the ring for a moment. They are seen to go apart already.</summary>
sealed class Drift(PlayerView view)
{
    /// <summary>Metres that he goes of his own accord after a rebound, while the match still keeps him where it was lost; metres a second.</summary>
    const float FARTHEST = 0.8f, PACE = 1.8f;

    /// <summary>Metres in which others are in his way.</summary>
    const float KNOT = 2;

    /// <summary>Seconds in which he gets going, and is back with the match.</summary>
    const float SET_OFF_TIME = 0.4f;

    /// <summary>Metres along the floor from where the match has him.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Metres a second.</summary>
    public Vector3 Speed { get; private set; }

    public void Rest() => Offset = Speed = Vector3.Zero;

    /// <summary>All who were under the ring go apart, and team-mates of who has the ball run out.</summary>
    public void Update(bool isWaiting, float deltaTime)
    {
        if (!view.IsPlaced || view.model?.root is not { } root)
            return;
        var wanted = Vector3.Zero;
        if (isWaiting && view.player.CurState() == PlayerState.State.eRebound && view.player.match.mCurScene.mBall?.m_owner is { } winner)
        {
            foreach (var other in view.player.match.playerMgr.m_Players)
                if (other != view.player && (IM.Utils.Convert(view.player.position - other.position) with { Y = 0 }) is var apart && apart.Length() is > 0.1f and < KNOT and var distance)
                    wanted += apart / distance * (KNOT - distance);
            if (winner.m_team == view.player.m_team)
                wanted -= Vector3.UnitZ;
            wanted = Move.Towards(Vector3.Zero, wanted, FARTHEST);
        }
        var (x, z) = (Speed.X, Speed.Z);
        Vector3 next = new(Move.Damp(Offset.X, wanted.X, ref x, SET_OFF_TIME), 0, Move.Damp(Offset.Z, wanted.Z, ref z, SET_OFF_TIME));
        Speed = Move.Towards(Vector3.Zero, new(x, 0, z), PACE);
        Offset = Move.Towards(Offset, next, PACE * deltaTime);
        root.Position += Offset;
    }
}
