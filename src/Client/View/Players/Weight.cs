namespace Courtlark.Client;

/// <summary>In the match a player turns back from one step to the next. Here a body has weight: it goes on for a moment, and leans against it.</summary>
sealed class Weight(PlayerView view)
{
    /// <summary>Seconds until he goes as the match has him go.</summary>
    const float TURNING_TIME = 0.14f;

    /// <summary>Degrees for a metre a second that he has still to lose or gain, and at most.</summary>
    const float BRAKING_LEAN = 2.5f, FARTHEST_LEAN = 14;

    Vector3 placedAt, placedPace;

    /// <summary>Metres along the floor from where the match has him to where his weight has carried him.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Metres a second.</summary>
    public Vector3 Speed { get; private set; }

    public void Rest() => Offset = Speed = Vector3.Zero;

    public void Update(float deltaTime)
    {
        if (view.model?.root is not { } root || deltaTime <= 0)
            return;
        var way = (root.Position - placedAt) with { Y = 0 };
        placedAt = root.Position;
        if (!view.FollowsMatch || way.Length() > PlayerView.MOVED)
        {
            placedPace = Vector3.Zero;
            Rest();
            return;
        }
        if (view.player.m_bOnGround)
            Speed += placedPace - way / deltaTime;
        placedPace = way / deltaTime;
        // A critically damped spring that may swing through its rest.
        const float pull = 2 / TURNING_TIME;
        var momentum = (Speed + pull * Offset) * deltaTime;
        var fade = MathF.Exp(-pull * deltaTime);
        (Offset, Speed) = ((Offset + momentum) * fade, (Speed - pull * momentum) * fade);
        root.Position += Offset;
        if (view.player.m_bOnGround && !view.player.m_bWithBall && view.model.chest is { } chest && Speed.Length() is > 0.1f and var pace)
            chest.Rotation = Turn.About(Vector3.Cross(Speed / pace, Vector3.UnitY), Math.Min(pace * BRAKING_LEAN, FARTHEST_LEAN)) * chest.Rotation;
    }
}
