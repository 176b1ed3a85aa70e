namespace Courtlark.Client;

/// <summary>The man with the ball and one's own player are found at a glance also behind others: their shape shows through.</summary>
public sealed partial class PlayerView
{
    /// <summary>Metres to either side of the chest at which a ball is all behind the body, and all beside it.</summary>
    const float BALL_BEHIND = 0.3f, BALL_BESIDE = 0.45f;

    /// <summary>The same for metres over the middle of the head.</summary>
    const float BALL_BEHIND_HAIR = 0.15f, BALL_ABOVE = 0.35f;

    /// <summary>Metres across the picture up to which two bodies touch in it, and in which that begins.</summary>
    const float BESIDE = 0.85f, BESIDE_FADE = 0.35f;

    /// <summary>Up to here outstretched limbs may do so.</summary>
    const float WITHIN_REACH = 1.6f;

    /// <summary>The same for metres of depth.</summary>
    const float FAR_BEHIND = 3.5f, BEHIND_FADE = 1;

    /// <summary>Seconds in which an edge appears, and metres to the camera from which on it is needed.</summary>
    const float EDGE_TIME = 0.12f, NEAR_EYE = 8;

    /// <summary>Two who cover each other stay two: the nearer one has a bolder outline, and who is sought shows through him.</summary>
    void StandOut(float deltaTime)
    {
        if (model == null || Camera.Main is not { } camera)
            return;
        var way = (camera.Object.Position - Feet) with { Y = 0 };
        var towardsEye = Vector3.Normalize(way);
        var (front, isBehind) = (0f, false);
        if (way.Length() > NEAR_EYE)
            foreach (var player in _player.match.playerMgr.m_Players)
                if (player != _player && _matchView.GetPlayerView(player.index) is { gameObject.ActiveInScene: true } other)
                {
                    var apart = (other.Feet - Feet) with { Y = 0 };
                    front = Math.Max(front, Covers(apart, towardsEye, BESIDE));
                    isBehind |= Covers(-apart, towardsEye, WITHIN_REACH) > 0;
                }
        model.Front = Move.Towards(model.Front, front, deltaTime / EDGE_TIME);
        model.Through = Move.Towards(model.Through, IsSought && isBehind ? 1 : 0, deltaTime / EDGE_TIME);
    }

    /// <returns>How much he covers of who is so far away, 0 to 1.</returns>
    static float Covers(Vector3 apart, Vector3 towardsEye, float width)
    {
        var behind = -Vector3.Dot(apart, towardsEye);
        var beside = (apart + behind * towardsEye).Length();
        return behind <= 0 ? 0 : Math.Clamp((width - beside) / BESIDE_FADE, 0, 1) * Math.Clamp((FAR_BEHIND - behind) / BEHIND_FADE, 0, 1);
    }

    /// <summary>One looks for him all the time. Who jumps is seen above the others.</summary>
    bool IsSought => (IsMainRole || _player.m_bWithBall) && _player.m_bOnGround && IsPlayOn;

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
        var beside = ((sight - chest.Position) with { Y = 0 }).Length();
        return Math.Clamp((BALL_BESIDE - beside) / (BALL_BESIDE - BALL_BEHIND), 0, 1)
            * Math.Clamp((BALL_ABOVE - sight.Y + head.Position.Y) / (BALL_ABOVE - BALL_BEHIND_HAIR), 0, 1);
    }
}
