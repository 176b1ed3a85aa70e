namespace Courtlark.Client;

/// <summary>
/// In the match a block meets the ball long after its release, and high above both players. Here the ball stays in the shooter's hand until
/// the blocker comes: he jumps to where his arm reaches it, and hits it as it leaves.
/// </summary>
public sealed class Blocking(PlayerView view)
{
    /// <summary>Seconds that the ball flies from the shooter's hand to the blocker's.</summary>
    public const float FLIGHT = 0.1f;

    /// <summary>Metres that a shot has flown on, along the floor and up, when it is blocked.</summary>
    const float ONWARDS = 0.12f, UPWARDS = 0.12f;

    /// <summary>Most metres that he goes towards the ball, and least metres between him and the shooter.</summary>
    const float FARTHEST_LUNGE = 2.3f, FROM_SHOOTER = 0.65f;

    /// <summary>Most metres that a shot turns aside to his hand, and seconds in which it does so.</summary>
    const float LONGEST_DRAW = 0.4f, DRAWING_TIME = 0.12f;

    /// <summary>How often he looks for a place that suits both his arm and the shooter's body.</summary>
    const int SEARCHES = 4;

    readonly Player player = view.player;

    /// <summary>His block meets the ball, or has met it.</summary>
    public bool Succeeds => player.m_StateMachine?.m_curState is PlayerState_Block { m_success: true };

    /// <summary>In the match the time of the touch has come.</summary>
    public bool HasMet { get; set; }

    /// <summary>Where he will strike the ball, and in how many seconds; null if he doesn't.</summary>
    public (Vector3 Place, float Left)? Strike { get; private set; }

    /// <summary>Whoever shoots the ball that he goes for.</summary>
    public PlayerView? Shooter => view.Ball is { ball: { } ball } ? view.matchView.ViewOf(ball.m_actor ?? ball.m_owner) : null;

    /// <summary>Seconds until his hand touches the ball, where it stays while everybody stands still; null if it doesn't.</summary>
    public float? Left
    {
        get
        {
            if (!Succeeds || player.animMgr.curPlayInfo is not { clipName: var clip })
                return null;
            if (HasMet)
                return view.IsHalted ? Reaching.SOON : null;
            return Math.Max(TouchTime - (view.animView?.animation?.State(clip)?.Time ?? 0), Reaching.SOON);
        }
    }

    /// <summary>The palm that is about to hit a shot, and in how many seconds.</summary>
    public (SceneObject Palm, float Left)? FindTouch() =>
        !HasMet && Left is { } left && view.model is { palms: [{ } palm, _] } ? (palm, left) : null;

    /// <summary>Seconds into the drawn clip at which the match's block meets the ball: in its second step from the key frame on.</summary>
    float TouchTime
    {
        get
        {
            var step = player.match.turnLength / 1000f;
            return (MathF.Ceiling((float)view.KeyTime(PlayerState.State.eBlock, "OnBlock") / step - 0.01f) + 1) * step;
        }
    }

    public void Aim() => Strike = FindStrike();
    public void Rest() => Strike = null;

    (Vector3 Place, float Left)? FindStrike()
    {
        if (view.Ball is not { } ball || Left is not { } left)
            return null;
        if (HasMet || Shooter is not { model.ball.Position: var hand } shooter)
            return (ball.SeenAt, left);
        if (ball.ball.m_owner != null && shooter.Release.Time > 0)
            return (hand + shooter.Pace * left, left);
        if (ball.ball.m_owner != null)
            return (shooter.ComingBall(left) is { } coming ? Vector3.Lerp(ball.SeenAt, coming, Math.Min(left / DRAWING_TIME, 1)) : ball.SeenAt, left);
        // Once the ball has left the hand, it flies straight there.
        if (left < FLIGHT && Strike is var (place, _))
            return (place, left);
        var onwards = Move.Towards(Vector3.Zero, (view.matchView.Ring - hand) with { Y = 0 }, ONWARDS);
        return (hand + shooter.Pace * left + onwards + UPWARDS * Vector3.UnitY, left);
    }

    /// <summary>From his place to one beside the shooter from which his arm reaches the ball.</summary>
    /// <param name="gone">How much of this way he has covered.</param>
    public Vector3 FindLunge(Vector3 ball, float left, Vector3 gone)
    {
        if (view.model?.hand is not { Parent.Parent: { } arm })
            return Vector3.Zero;
        var length = ArmLength;
        var shoulder = arm.Position + view.Pace * left;
        var apart = Shooter is { } shooter ? view.Bulk.Middle - gone - shooter.Bulk.Middle + (view.Pace - shooter.Pace) * left : Vector3.UnitX;
        var lunge = Vector3.Zero;
        for (var i = 0; i < SEARCHES; i++)
        {
            var beside = (apart + lunge) with { Y = 0 };
            lunge += beside * Math.Max(FROM_SHOOTER / Math.Max(beside.Length(), 0.01f) - 1, 0);
            lunge += Move.Towards(ball - shoulder - lunge, Vector3.Zero, length);
        }
        return Move.Towards(Vector3.Zero, lunge, FARTHEST_LUNGE);
    }

    /// <summary>Metres from the shoulder to the middle of a ball that his outstretched hand touches.</summary>
    float ArmLength => view.model is { hand: { Parent: { Parent: { } arm } elbow } hand }
        ? Vector3.Distance(arm.Position, elbow.Position) + Vector3.Distance(elbow.Position, hand.Position) + Palm.FROM_WRIST : 0;

    /// <summary>The shooter waits for his hand, and a shot that he can't quite reach flies the rest of the way.</summary>
    public void MeetShot()
    {
        if (HasMet || Strike is not var (place, left) || view.model?.hand is not { Parent.Parent: { } arm })
            return;
        var missing = Move.Towards(place - arm.Position, Vector3.Zero, ArmLength);
        Strike = (place - Move.Towards(Vector3.Zero, missing, LONGEST_DRAW) * Math.Clamp(1 - left / DRAWING_TIME, 0, 1), left);
        Shooter?.Release.HangUntil(left - FLIGHT);
    }
}
