namespace Courtlark.Client;

/// <summary>
/// In the match a block meets the ball long after its release, and high above both players. Here the ball stays in the shooter's hand until
/// the blocker comes: he jumps to where his arm reaches it, and hits it as it leaves.
/// </summary>
public sealed partial class PlayerView
{
    /// <summary>Seconds that the ball flies from the shooter's hand to the blocker's.</summary>
    public const float BLOCKED_FLIGHT = 0.1f;

    /// <summary>Metres that a shot has flown on, along the floor and up, when it is blocked.</summary>
    const float ONWARDS = 0.12f, UPWARDS = 0.12f;

    /// <summary>Most metres that a blocker goes towards the ball, and least metres between him and the shooter.</summary>
    const float FARTHEST_LUNGE = 2.3f, FROM_SHOOTER = 0.65f;

    /// <summary>Most metres that a shot turns aside to a hand.</summary>
    const float LONGEST_DRAW = 0.4f;

    /// <summary>How often he looks for a place that suits both his arm and the shooter's body.</summary>
    const int SEARCHES = 4;

    /// <summary>His block meets the ball, or has met it.</summary>
    public bool BlocksShot => _player.m_StateMachine?.m_curState is PlayerState_Block { m_success: true };

    /// <summary>He is on his way to a shot that he will block.</summary>
    public bool IsReachingShot => strike != null;

    public bool ReachesShotOf(PlayerView other) => IsReachingShot && Blocked == other;

    /// <summary>Whoever shoots the ball that he goes for.</summary>
    PlayerView? Blocked => Ball is { ball: { } ball } ? _matchView.ViewOf(ball.m_actor ?? ball.m_owner) : null;

    /// <summary>His block has met the ball.</summary>
    bool hasBlocked;

    /// <summary>Where he will strike the ball, and in how many seconds; null if he doesn't.</summary>
    (Vector3 Place, float Left)? strike;

    (Vector3 Place, float Left)? FindStrike()
    {
        if (!BlocksShot || Ball is not { } ball || FindTouch() is not var (_, left))
            return null;
        if (hasBlocked || Blocked is not { model.ball.Position: var hand } shooter)
            return (ball.SeenAt, left);
        if (ball.ball.m_owner != null && shooter.Release.Time > 0)
            return (hand + shooter.Pace * left, left);
        if (ball.ball.m_owner != null)
            return (shooter.ComingBall(left) is { } coming ? Vector3.Lerp(ball.SeenAt, coming, Math.Min(left / POINT_TIME, 1)) : ball.SeenAt, left);
        // Once the ball has left the hand, it flies straight there.
        if (left < BLOCKED_FLIGHT && strike is var (place, _))
            return (place, left);
        var onwards = Move.Towards(Vector3.Zero, (_matchView.Ring - hand) with { Y = 0 }, ONWARDS);
        return (hand + shooter.Pace * left + onwards + UPWARDS * Vector3.UnitY, left);
    }

    /// <summary>The palm that is about to hit a shot, and in how many seconds.</summary>
    public (SceneObject Palm, float Left)? FindBlock() =>
        BlocksShot && !hasBlocked && model is { palms: [{ } palm, _] } && FindTouch() is var (_, left) ? (palm, left) : null;

    /// <summary>Seconds into the drawn clip at which the match's block meets the ball: in its second step from the key frame on.</summary>
    float StepAfter(float keyFrame)
    {
        var step = _player.match.turnLength / 1000f;
        return (MathF.Ceiling(keyFrame / step - 0.01f) + 1) * step;
    }

    /// <summary>From his place to one beside the shooter from which his arm reaches the ball.</summary>
    Vector3 WayToStrike(Vector3 place, float left)
    {
        if (model?.hand is not { Parent.Parent: { } arm })
            return Vector3.Zero;
        var length = ArmLength;
        var shoulder = arm.Position + Pace * left;
        var apart = Blocked is { } shooter ? Bulk.Middle - reach - shooter.Bulk.Middle + (Pace - shooter.Pace) * left : Vector3.UnitX;
        var lunge = Vector3.Zero;
        for (var i = 0; i < SEARCHES; i++)
        {
            var beside = (apart + lunge) with { Y = 0 };
            lunge += beside * Math.Max(FROM_SHOOTER / Math.Max(beside.Length(), 0.01f) - 1, 0);
            lunge += Beyond(length, place - shoulder - lunge);
        }
        return Move.Towards(Vector3.Zero, lunge, FARTHEST_LUNGE);
    }

    /// <summary>Metres from the shoulder to the middle of a ball that his outstretched hand touches.</summary>
    float ArmLength => model is { hand: { Parent: { Parent: { } arm } elbow } hand } ? Vector3.Distance(arm.Position, elbow.Position) + Vector3.Distance(elbow.Position, hand.Position) + Palm.FROM_WRIST : 0;

    /// <summary>What this way has beyond the given length.</summary>
    static Vector3 Beyond(float length, Vector3 way) => way * Math.Max(1 - length / Math.Max(way.Length(), 0.01f), 0);

    /// <summary>A shot that he can't quite reach flies the rest of the way to his hand.</summary>
    void DrawShot()
    {
        if (!hasBlocked && strike is var (place, left) && model?.hand is { Parent.Parent: { } arm })
            strike = (place - Move.Towards(Vector3.Zero, Beyond(ArmLength, place - arm.Position), LONGEST_DRAW) * Math.Clamp(1 - left / POINT_TIME, 0, 1), left);
    }

    void KeepShooterWaiting()
    {
        if (!hasBlocked && strike is var (_, left))
            Blocked?.Release.HangUntil(left - BLOCKED_FLIGHT);
    }
}
