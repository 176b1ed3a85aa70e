namespace Courtlark.Client;

/// <summary>The man with the ball and one's own player are found at a glance also behind others: their shape shows through.</summary>
public sealed partial class PlayerView
{
    /// <summary>Metres behind a body, seen from the match camera, in which it covers most of another, and to either side.</summary>
    const float COVERED_FROM = 0.3f, COVERED_TO = 2.4f, COVERED_WIDTH = 0.4f;

    /// <summary>Metres to either side of the chest at which a ball is all behind the body, and all beside it.</summary>
    const float BALL_BEHIND = 0.3f, BALL_BESIDE = 0.45f;

    /// <summary>Metres over the middle of the head from which a ball is seen above it.</summary>
    const float BALL_ABOVE = 0.15f;

    /// <summary>Metres across the picture up to which two bodies touch in it, and in which that begins.</summary>
    const float BESIDE = 0.85f, BESIDE_FADE = 0.35f;

    /// <summary>The same for metres of depth.</summary>
    const float FAR_BEHIND = 3.5f, BEHIND_FADE = 1;

    /// <summary>Seconds in which an edge appears, and metres to the camera from which on it is needed.</summary>
    const float EDGE_TIME = 0.12f, NEAR_EYE = 8;

    /// <summary>Two who cover each other stay two: the nearer one has a bolder outline.</summary>
    void StandOut(float deltaTime)
    {
        if (model == null || Camera.Main is not { } camera)
            return;
        var way = (camera.Object.Position - Feet) with { Y = 0 };
        var towardsEye = Vector3.Normalize(way);
        var front = 0f;
        if (way.Length() > NEAR_EYE)
            foreach (var player in _player.match.playerMgr.m_Players)
                if (player != _player && _matchView.GetPlayerView(player.index) is { gameObject.ActiveInScene: true } other)
                    front = Math.Max(front, Covers((other.Feet - Feet) with { Y = 0 }, towardsEye));
        model.Front = Move.Towards(model.Front, front, deltaTime / EDGE_TIME);
    }

    /// <returns>How much he covers of who is so far away, 0 to 1.</returns>
    static float Covers(Vector3 apart, Vector3 towardsEye)
    {
        var behind = -Vector3.Dot(apart, towardsEye);
        var beside = (apart + behind * towardsEye).Length();
        return behind <= 0 ? 0 : Math.Clamp((BESIDE - beside) / BESIDE_FADE, 0, 1) * Math.Clamp((FAR_BEHIND - behind) / BEHIND_FADE, 0, 1);
    }

    bool IsCovered => (IsMainRole || _player.m_bWithBall) && _player.match.IsInState(MatchState.State.ePlaying) && IsBehindSomebody;

    /// <summary>Who jumps is seen above the others.</summary>
    bool IsBehindSomebody
    {
        get
        {
            if (_player.m_bOnGround)
                foreach (var other in _player.match.playerMgr.m_Players)
                    if (other != _player && IsCoveredBy(other))
                        return true;
            return false;
        }
    }

    bool IsCoveredBy(Player other)
    {
        if (_matchView.GetPlayerView(other.index) is not { gameObject: not null } theirs || Camera.Main is not { } camera)
            return false;
        var towardsEye = Vector3.Normalize((camera.Object.Position - Feet) with { Y = 0 });
        var way = (theirs.Feet - Feet) with { Y = 0 };
        var before = Vector3.Dot(way, towardsEye);
        return before is > COVERED_FROM and < COVERED_TO && (way - before * towardsEye).Length() < COVERED_WIDTH;
    }

    /// <summary>How much of a ball his body hides from the match camera, 0 to 1.</summary>
    public float HidesBall(Vector3 ball)
    {
        if (model is not { chest: { } chest, head: { } head } || Camera.Main is not { } camera)
            return 0;
        var towardsEye = camera.Object.Position - ball;
        var level = Vector3.Normalize(towardsEye with { Y = 0 });
        var before = Vector3.Dot(chest.Position - ball, level);
        if (before <= 0)
            return 0;
        var sight = ball + towardsEye * (before / Vector3.Dot(towardsEye, level));
        return sight.Y > head.Position.Y + BALL_ABOVE ? 0
            : Math.Clamp((BALL_BESIDE - ((sight - chest.Position) with { Y = 0 }).Length()) / (BALL_BESIDE - BALL_BEHIND), 0, 1);
    }
}
