namespace Courtlark.Client;

/// <summary>
/// The match aims a dive at where the ball is at take-off, but the ball moves on. Here he dives to where it will be: a ball that he gets
/// comes into his hands, and one that he misses slips past them. A player near a ball that has sprung away goes to where it is drawn, too.
/// </summary>
sealed class Dive(PlayerView view)
{
    /// <summary>Metres from his feet to the ball in his hands, as he lands.</summary>
    const float ARMS = 0.85f;

    /// <summary>Most metres between his place in the match and where he lands, and most metres that he is raised for a ball still in the air.</summary>
    const float FARTHEST = 1.5f, HIGHEST = 0.45f;

    /// <summary>Most metres a second by which he dives faster than the match has him: what is missing then, the ball has to come to him.</summary>
    const float STRETCHING_PACE = 3.6f;

    /// <summary>Most degrees that he turns away from the match's direction, and metres to the ball within which he doesn't turn.</summary>
    const float FARTHEST_TURN = 70, TOO_NEAR = 0.5f;

    /// <summary>Metres by which his hands miss a ball: behind it, and beside one that comes towards him.</summary>
    const float BEHIND = 0.3f, BESIDE = 0.45f;

    /// <summary>Metres a second above which a ball counts as moving, and seconds over which its direction is measured.</summary>
    const float MOVING = 0.5f, GLIMPSE = 0.1f;

    /// <summary>Metres from the match's ball within which he fully follows the drawn one, and beyond which he doesn't; and his speed in metres a second.</summary>
    const float AT_BALL = 0.9f, OFF_BALL = 1.8f, FOLLOWING_PACE = 2.8f;

    /// <summary>Seconds in which he returns to his place in the match, and metres a second at which he comes down.</summary>
    const float BACK_TIME = 0.28f, FALLING = 4;

    /// <summary>Metres that a missed ball springs along the floor and up, and its greatest distance from his fingers for that.</summary>
    const float SPRING = 0.6f, HOP = 0.25f, TOUCHING = 0.9f;

    PlayerState_BodyThrowCatch? dive;

    /// <summary>The direction in which a ball that he is about to miss slips past his hands; zero if he gets it.</summary>
    Vector3 slipping;
    Vector3 start, speed;
    float turn, turningSpeed, rise;

    /// <summary>Metres along the floor from where the match has him.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Metres a second.</summary>
    public Vector3 Speed => dive == null ? speed : Vector3.Zero;

    /// <summary>Where his hands will be when they reach the ball.</summary>
    public Vector3? Hands { get; private set; }

    public void Rest() => (Offset, speed, turn, rise, dive, Hands) = (default, default, 0, 0, null, null);

    public void Update(float deltaTime)
    {
        if (!view.FollowsMatch || view.model?.root is not { } root)
        {
            Rest();
            return;
        }
        var before = dive;
        dive = view.player.m_StateMachine?.m_curState as PlayerState_BodyThrowCatch;
        if (dive != null && before == null)
            (start, speed, turningSpeed) = (view.Feet, default, 0);
        var reaching = Hands;
        Hands = null;
        if (dive != null && view.SecondsTo(PlayerState.State.eCatch, "OnCatch") is > 0 and var left)
            Approach(left, Math.Min(deltaTime / left, 1));
        else
        {
            rise = Move.Towards(rise, 0, FALLING * deltaTime);
            if (dive != null && reaching is { } fingers)
                LetSlip(fingers);
        }
        if (dive == null)
        {
            turn = Move.Damp(turn, 0, ref turningSpeed, BACK_TIME);
            if (view.matchView.ballView is { Lead: var lead, ball: var ball } && lead != Vector3.Zero)
                FollowSprung(lead, IM.Utils.Convert(ball.position), deltaTime);
            else
            {
                // Only for the speed: he may not go that fast.
                Move.Damp(Offset, Vector3.Zero, ref speed, BACK_TIME);
                Go(deltaTime);
            }
        }
        root.Rotation = Turn.About(Vector3.UnitY, turn) * root.Rotation;
        root.Position += Offset + rise * Vector3.UnitY;
    }

    /// <param name="share">Share of the remaining correction to apply in this frame.</param>
    void Approach(float left, float share)
    {
        if (view.ComingBall(left) is not { } hands || view.Ball is not { } ball || ball.PlaceIn(left) is not { } place)
            return;
        hands -= Offset;
        var ahead = IM.Utils.Convert(view.player.forward);
        var gets = dive!.m_result == PlayerState_BodyThrowCatch.CatchResult.Success;
        var soon = ball.PlaceIn(left + GLIMPSE) ?? place;
        var miss = gets ? Vector3.Zero : Miss(place, soon);
        slipping = gets ? Vector3.Zero : ((soon - place) with { Y = 0 }) / GLIMPSE - miss;
        var goal = place + miss;
        var way = (goal - start) with { Y = 0 };
        var wanted = way.Length() < TOO_NEAR ? 0 : Math.Clamp(Gaze.Aim(ahead, way).Right, -FARTHEST_TURN, FARTHEST_TURN);
        var landing = hands + (Vector3.Transform(ahead, Turn.About(Vector3.UnitY, wanted)) - ahead) * ARMS;
        var missing = Move.Towards(Offset, Move.Towards(Vector3.Zero, (goal - landing) with { Y = 0 }, FARTHEST), STRETCHING_PACE * left);
        var height = Math.Clamp(place.Y - hands.Y, 0, gets ? HIGHEST : HIGHEST / 2);
        Hands = landing + missing + height * Vector3.UnitY;
        turn += (wanted - turn) * share;
        Offset += (missing - Offset) * share;
        rise += (height - rise) * share;
    }

    /// <summary>The offset from the ball to hands that just miss it, so that he doesn't lie in its way.</summary>
    Vector3 Miss(Vector3 ball, Vector3 soon)
    {
        var way = (soon - ball) with { Y = 0 };
        var toHim = (start - ball) with { Y = 0 };
        if (way.Length() < MOVING * GLIMPSE)
            return Move.Towards(Vector3.Zero, toHim, BEHIND);
        way = Vector3.Normalize(way);
        if (Vector3.Dot(way, toHim) <= 0)
            return -way * BEHIND;
        // On his side of the ball, or if that is unclear, behind it, where he doesn't hide it.
        Vector3 aside = new(way.Z, 0, -way.X);
        var side = Vector3.Dot(toHim, aside);
        return aside * ((MathF.Abs(side) > BEHIND ? side : aside.Z) < 0 ? -BESIDE : BESIDE);
    }

    /// <summary>Knocks a missed ball on, so that it doesn't stay at his hands.</summary>
    void LetSlip(Vector3 fingers)
    {
        if (slipping != Vector3.Zero && view.Ball is { ball: { m_owner: null, m_picker: null } } ball
            && GameUtils.HorizonalDistance(ball.SeenAt, fingers) < TOUCHING)
            ball.SpringAway(ball.FindFreeWay(slipping, view.player) * SPRING, HOP);
    }

    /// <summary>A player near a ball that has sprung away follows it, to be there when he picks it up.</summary>
    void FollowSprung(Vector3 lead, Vector3 ball, float deltaTime)
    {
        if (deltaTime <= 0)
            return;
        var distance = GameUtils.HorizonalDistance(ball, view.Place);
        var wanted = lead * Math.Clamp((OFF_BALL - distance) / (OFF_BALL - AT_BALL), 0, 1);
        speed = (Move.Towards(Offset, wanted, FOLLOWING_PACE * deltaTime) - Offset) / deltaTime;
        Go(deltaTime);
    }

    /// <summary>All in all he moves no faster than he can run.</summary>
    void Go(float deltaTime)
    {
        var pace = view.Footing.Velocity;
        speed = Move.Towards(Vector3.Zero, pace + speed, Math.Max(Footing.FASTEST, pace.Length())) - pace;
        Offset += speed * deltaTime;
    }
}
