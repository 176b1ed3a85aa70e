namespace Courtlark.Client;

/// <summary>
/// The match decides a block, rebound, steal or dive by distance, so the hand in the clip may miss the ball. Here the body shifts towards
/// the ball, though never so far that it would mislead an opponent about where he is, and the arm points at it.
/// </summary>
sealed class Reaching(PlayerView view, Dive dive)
{
    /// <summary>Most metres that the body shifts towards the ball: normally, and when he bends for it.</summary>
    const float FARTHEST = 0.5f, FARTHEST_BENT = 0.8f;

    /// <summary>Metres to somebody else within which he doesn't shift towards him.</summary>
    const float CLOSEST = 0.45f;

    /// <summary>Fastest shift towards the ball, in metres a second, and the rate at which it decays afterwards, per second.</summary>
    const float PACE = 7, RETURN_SHARE = 7;

    /// <summary>Seconds in which the arm turns to the ball, and back.</summary>
    public const float POINT_TIME = 0.12f;

    /// <summary>Seconds that count as left until a touch that is due, or that lasts.</summary>
    public const float SOON = POINT_TIME / 10;

    /// <summary>Most degrees that an arm turns away from its clip towards the ball, unless he blocks a shot.</summary>
    const float FARTHEST_TURN = 75;

    readonly Player player = view.player;

    /// <summary>Blend weight of the arm pointing at the ball, 0 to 1.</summary>
    float pointing;
    bool isPointing;

    /// <summary>The body's shift in metres.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Where the ball is that he goes for.</summary>
    public Vector3? Goal { get; private set; }

    public void Rest() => (Offset, pointing) = (Vector3.Zero, 0);

    /// <summary>Call this after the root was placed.</summary>
    public void Shift(float deltaTime)
    {
        isPointing = false;
        if (view.model is not { root: { } root } model)
            return;
        var strike = view.Blocking.Strike;
        Goal = strike?.Place ?? BallToTouch;
        if (Goal is { } goal && player.CurState() != PlayerState.State.eBodyThrowCatch && FindTouch() is var (hand, left))
        {
            isPointing = hand == model.hand && left < POINT_TIME && !view.Stealing.IsUnderWay;
            var missing = strike != null ? view.Blocking.FindLunge(goal, left, Offset) : MissingTo(goal, hand);
            Offset += Move.Towards(Vector3.Zero, (missing - Offset) * Math.Min(deltaTime / Math.Max(left, deltaTime), 1), PACE * deltaTime);
        }
        else
            Offset *= Math.Max(1 - RETURN_SHARE * deltaTime, 0);
        root.Position += Offset;
    }

    /// <summary>A pass comes to the interceptor, and a ball that has just been touched rests where it was drawn.</summary>
    Vector3? BallToTouch => view.Ball is not { gameObject: { } shown } ball ? null
        : view.IsHalted ? ball.SeenAt
        : view.Stealing.IsIntercepting ? view.Stealing.PlaceToIntercept(ball.ball)
        : shown.Position;

    Vector3 MissingTo(Vector3 place, SceneObject hand)
    {
        var missing = place - hand.Position;
        if (player.m_bOnGround)
            missing.Y = 0;
        return KeepFromOthers(Move.Towards(Vector3.Zero, missing, player.CurState() switch
        {
            PlayerState.State.ePickup or PlayerState.State.eDefenseCross or PlayerState.State.eDefenseCrossStealBall or PlayerState.State.eDefenseCrossStealBallEarly => FARTHEST_BENT,
            _ => FARTHEST,
        }));
    }

    /// <summary>Shortens a shift towards the ball that would bring him into somebody else.</summary>
    Vector3 KeepFromOthers(Vector3 shift)
    {
        foreach (var other in view.Others)
        {
            var apart = (other.Feet - view.Feet) with { Y = 0 };
            var distance = Math.Max(apart.Length(), 0.01f);
            shift -= apart / distance * Math.Max(Vector3.Dot(shift, apart) / distance - Math.Max(distance - CLOSEST, 0), 0);
        }
        return shift;
    }

    /// <summary>Brings the hand to the ball, as far as the shoulder allows.</summary>
    public void Point(float deltaTime)
    {
        pointing = Move.Towards(pointing, isPointing ? 1 : 0, deltaTime / POINT_TIME);
        if (pointing <= 0 || (view.Blocking.Strike?.Place ?? Goal) is not { } ball || view.model?.hand is not { Parent.Parent: { } arm } hand)
            return;
        var (from, to) = (hand.Position - arm.Position, ball - arm.Position);
        to -= Vector3.Normalize(to) * Palm.FROM_WRIST;
        var axis = Vector3.Cross(from, to);
        if (axis.Length() < 0.001f)
            return;
        var angle = Math.Min(Turn.Angle(from, to), view.Blocking.Strike != null ? 180 : FARTHEST_TURN) * pointing;
        var way = Vector3.Transform(Vector3.Normalize(from), Turn.About(axis, angle));
        Limb.Reach(hand, arm.Position + way * float.Lerp(from.Length(), to.Length(), pointing));
    }

    /// <summary>Where he and a flying ball will meet, and in how many seconds; null if it only has to be near.</summary>
    public (Vector3 Place, float Left)? FindMeeting()
    {
        if (view.Blocking.Strike is { } strike)
            return view.Blocking.HasMet ? null : strike;
        if (FindTouch() is not var (hand, left))
            return null;
        return player.m_StateMachine?.m_curState switch
        {
            // He bends down to it, and it rolls the rest of the way.
            PlayerState_Pickup => view.Ball is { } ball ? (hand.Position with { Y = Math.Min(hand.Position.Y, ball.SeenAt.Y) }, left) : null,
            PlayerState_Steal or DefenseCrossSlide or PlayerState_Interception or PlayerState_Block => null,
            _ => (dive.Hands ?? ComingHands(hand.Position, left), left),
        };
    }

    /// <summary>While he rises for a rebound, the ball comes to where his hands will be, not down to where they are.</summary>
    Vector3 ComingHands(Vector3 now, float left) =>
        player.CurState() == PlayerState.State.eRebound && view.ComingBall(left) is { } coming ? Vector3.Lerp(now, coming, Math.Min(left / POINT_TIME, 1)) : now;

    /// <summary>The bone that is about to meet the ball, and in how many seconds.</summary>
    public (SceneObject Hand, float Left)? FindTouch()
    {
        if (view.model is not { } model)
            return null;
        if (view.Blocking.Left is { } untilBlock && model.hand is { } striking)
            return (striking, untilBlock);
        if (view.Stealing.FindTouch() is { } steal)
            return steal;
        var (hand, left) = player.m_StateMachine?.m_curState switch
        {
            PlayerState_BodyThrowCatch { m_result: PlayerState_BodyThrowCatch.CatchResult.Success } => (model.catchBall, view.SecondsTo(PlayerState.State.eCatch, "OnCatch")),
            PlayerState_Pickup { m_player.m_bWithBall: false } => (model.ball, view.SecondsTo(PlayerState.State.ePickup, "OnPickUp")),
            PlayerState_Rebound { m_success: true } => (model.catchBall, view.SecondsTo(PlayerState.State.eRebound, "OnRebound")),
            PlayerState_FollowingDunk { m_scuess: true, m_player.m_bWithBall: false } => (model.ball, view.SecondsTo(PlayerState.State.eFollowingDunk, "OnCatchBall")),
            PlayerState_FollowingLayup { m_scuess: true, m_player.m_bWithBall: false } => (model.ball, view.SecondsTo(PlayerState.State.eFollowingLayup, "OnRebound")),
            _ => default,
        };
        return hand != null && left > 0 ? (hand, left) : null;
    }
}
