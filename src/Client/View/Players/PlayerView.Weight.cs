namespace Courtlark.Client;

/// <summary>In the match a player turns back from one step to the next. Here a body has weight: it goes on for a moment, and leans against it.</summary>
public sealed partial class PlayerView
{
    /// <summary>Seconds until he goes as the match has him go.</summary>
    const float TURNING_TIME = 0.14f;

    /// <summary>Degrees for a metre a second that he has still to lose or gain, and at most.</summary>
    const float BRAKING_LEAN = 2.5f, FARTHEST_LEAN = 14;

    Vector3 placedAt, placedPace, swingSpeed;

    /// <summary>Metres along the floor from where the match has him to where his weight has carried him.</summary>
    Vector3 Swing { get; set; }

    void CarryWeight(float deltaTime)
    {
        if (model?.root is not { } root || deltaTime <= 0)
            return;
        var way = (root.Position - placedAt) with { Y = 0 };
        placedAt = root.Position;
        if (!m_applyLogicPostion || errand != null || way.Length() > MOVED)
        {
            placedPace = swingSpeed = Swing = Vector3.Zero;
            return;
        }
        if (_player.m_bOnGround)
            swingSpeed += placedPace - way / deltaTime;
        placedPace = way / deltaTime;
        // A critically damped spring that may swing through its rest.
        const float pull = 2 / TURNING_TIME;
        var momentum = (swingSpeed + pull * Swing) * deltaTime;
        var fade = MathF.Exp(-pull * deltaTime);
        (Swing, swingSpeed) = ((Swing + momentum) * fade, (swingSpeed - pull * momentum) * fade);
        root.Position += Swing;
        if (_player.m_bOnGround && !_player.m_bWithBall && model.chest is { } chest && swingSpeed.Length() is > 0.1f and var pace)
            chest.Rotation = Turn.About(Vector3.Cross(swingSpeed / pace, Vector3.UnitY), Math.Min(pace * BRAKING_LEAN, FARTHEST_LEAN)) * chest.Rotation;
    }
}
