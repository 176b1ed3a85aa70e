namespace Courtlark.Client;

/// <summary>After a rebound the match keeps all others under the ring for a moment. They are seen to go apart already.</summary>
public sealed partial class PlayerView
{
    /// <summary>Metres that he goes of his own accord after a rebound, while the match still keeps him where it was lost; metres a second.</summary>
    const float FARTHEST_DRIFT = 0.8f, DRIFT_PACE = 1.8f;

    /// <summary>Metres in which others are in his way.</summary>
    const float KNOT = 2;

    /// <summary>Seconds in which he gets going, and is back with the match.</summary>
    const float SET_OFF_TIME = 0.4f;

    Vector3 driftSpeed;

    /// <summary>Metres along the floor from where the match has him.</summary>
    Vector3 Drift { get; set; }

    /// <summary>All who were under the ring go apart, and team-mates of who has the ball run out.</summary>
    void GoApart(bool isWaiting, float deltaTime)
    {
        if (!IsPlaced || model?.root is not { } root)
            return;
        var wanted = Vector3.Zero;
        if (isWaiting && _player.CurState() == PlayerState.State.eRebound && _player.match.mCurScene.mBall?.m_owner is { } winner)
        {
            foreach (var other in _player.match.playerMgr.m_Players)
                if (other != _player && (IM.Utils.Convert(_player.position - other.position) with { Y = 0 }) is var apart && apart.Length() is > 0.1f and < KNOT and var distance)
                    wanted += apart / distance * (KNOT - distance);
            if (winner.m_team == _player.m_team)
                wanted -= Vector3.UnitZ;
            wanted = Move.Towards(Vector3.Zero, wanted, FARTHEST_DRIFT);
        }
        var (x, z) = (driftSpeed.X, driftSpeed.Z);
        Vector3 next = new(Move.Damp(Drift.X, wanted.X, ref x, SET_OFF_TIME), 0, Move.Damp(Drift.Z, wanted.Z, ref z, SET_OFF_TIME));
        driftSpeed = Move.Towards(Vector3.Zero, new(x, 0, z), DRIFT_PACE);
        Drift = Move.Towards(Drift, next, DRIFT_PACE * deltaTime);
        root.Position += Drift;
    }
}
