namespace Courtlark.Client;

/// <summary>Whoever is near a loose ball bends down to it, or reaches up. The nearest takes it with both hands, and the others hold back.</summary>
sealed class Fetching(PlayerView view)
{
    /// <summary>Metres along the floor from his feet to the ball: from the first on he reaches for it, and within the second fully.</summary>
    const float NEAR = 2.6f, AT_BALL = 0.9f;

    /// <summary>How far the others reach for it, as a share.</summary>
    const float HELD_BACK = 0.55f;

    /// <summary>Seconds in which he bends down, and in which he comes up with the ball.</summary>
    const float DOWN_TIME = 0.16f, UP_TIME = 0.3f;

    /// <summary>For a ball on the floor: degrees that he bends his back, and metres that he lowers his hips.</summary>
    const float BEND = 48, SQUAT = 0.26f;

    /// <summary>Metres above the floor above which he needn't bend for a ball.</summary>
    const float CHEST_HIGH = 1.1f;

    /// <summary>Metres from his palms to the centre of a ball that isn't his yet, and most metres that his hands move away from their clip.</summary>
    const float OPEN_HANDS = 0.26f, LONGEST = 0.8f;

    readonly Player player = view.player;
    float reaching, low;

    /// <summary>Metres by which his hips are lower.</summary>
    public float Drop => Move.Smooth(reaching) * low * SQUAT;

    /// <summary>Also after he has tipped a pass.</summary>
    bool IsFree => view.FollowsMatch && !player.m_bWithBall && (view.IsFreeToFetch || player.CurState() == PlayerState.State.eInterception);

    float Wanted => view.matchView.ballView is { IsLoose: true, SeenAt: var ball } && IsFree
        && GameUtils.HorizonalDistance(view.Feet, ball) is < NEAR and var way ? Math.Clamp((NEAR - way) / (NEAR - AT_BALL), 0, 1) * (view.IsNearestTo(ball) ? 1 : HELD_BACK) : 0;

    public void Bend(float deltaTime)
    {
        var wanted = Wanted;
        reaching = Move.Towards(reaching, wanted, deltaTime / (wanted > reaching ? DOWN_TIME : UP_TIME));
        if (reaching <= 0 || view.model is not { chest: { } chest } || view.matchView.ballView is not { SeenAt: var ball })
            return;
        low = Move.Towards(low, Math.Clamp(1 - ball.Y / CHEST_HIGH, 0, 1), deltaTime / DOWN_TIME);
        var way = (ball - chest.Position) with { Y = 0 };
        if (way != Vector3.Zero)
            chest.Rotation = Turn.About(Vector3.Normalize(Vector3.Cross(Vector3.UnitY, way)), BEND * low * Move.Smooth(reaching)) * chest.Rotation;
    }

    /// <summary>His hands open before the ball, and close on it once it is his.</summary>
    public void Grasp()
    {
        if (reaching <= 0 || view.model is not { palms: var palms } || view.matchView.ballView is not { SeenAt: var ball })
            return;
        var closed = player.m_bWithBall || player.CurState() == PlayerState.State.ePickup;
        foreach (var palm in palms)
            if (palm != null)
                Palm.Lay(palm, ball, Move.Smooth(reaching), LONGEST, closed ? Palm.GRIP : OPEN_HANDS);
    }
}
