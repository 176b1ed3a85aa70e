namespace Courtlark.Client;

/// <summary>After a rebound the match keeps all others under the ring for a moment. Here they already move apart.</summary>
sealed class Drift(PlayerView view)
{
    /// <summary>Most metres that a player moves away from his place in the match, and metres a second.</summary>
    const float FARTHEST = 0.8f, PACE = 1.8f;

    /// <summary>Metres within which players move away from each other.</summary>
    const float KNOT = 2;

    /// <summary>Smoothing time in seconds, for setting off and for returning to the match's place.</summary>
    const float SET_OFF_TIME = 0.4f;

    /// <summary>Metres along the floor from his place in the match.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Metres a second.</summary>
    public Vector3 Speed { get; private set; }

    public void Rest() => Offset = Speed = Vector3.Zero;

    /// <summary>Players under the ring move apart, and the rebounder's teammates also run out.</summary>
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
        var speed = Speed;
        var next = Move.Damp(Offset, wanted, ref speed, SET_OFF_TIME);
        Speed = Move.Towards(Vector3.Zero, speed, PACE);
        Offset = Move.Towards(Offset, next, PACE * deltaTime);
        root.Position += Offset;
    }
}
