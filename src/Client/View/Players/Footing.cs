namespace Courtlark.Client;

/// <summary>
/// Where a player is drawn on the floor. The match reverses him from one step to the next and lets him pass through others. His body has
/// inertia and makes for his place in the match as fast as a person can; <see cref="Crowd"/> keeps it out of the others.
/// </summary>
public sealed class Footing(PlayerView view)
{
    /// <summary>Metres a second that he gains per metre from his place in the match; and the most: normally, for one's own player, and while he jumps, falls or lies.</summary>
    const float RETURN = 6, CATCH_UP = 4.5f, OWN_CATCH_UP = 5, TUMBLING_CATCH_UP = 1;

    /// <summary>The least metres a second per metre, so that nobody stays far behind.</summary>
    const float HURRY = 1.8f;

    /// <summary>Metres a second that a person can run.</summary>
    public const float FASTEST = 6;

    /// <summary>Most change of speed in metres per second squared: normally, and for one's own player.</summary>
    const float PUSH_OFF = 50, OWN_PUSH_OFF = 90;

    /// <summary>Share of a change of speed that is made in each second.</summary>
    const float RESPONSE = 24;

    /// <summary>Most metres aside: normally, for one's own player, and with the ball.</summary>
    const float FARTHEST = 1.8f, OWN_FARTHEST = 0.5f, HOLDERS_FARTHEST = 0.2f;

    /// <summary>The least slack of one's own player: without any, two who can't give way would stay in each other.</summary>
    const float LEAST_SLACK = 0.1f;

    /// <summary>Metres to the right and ahead at which he dribbles, one dribble after the other, while the match keeps him on one spot.</summary>
    static readonly (float Right, float Ahead)[] spots = [(0.28f, 0), (-0.2f, -0.16f), (0.12f, 0.1f), (-0.3f, 0)];

    /// <summary>Jumps with their take-off and landing, and falls.</summary>
    static readonly HashSet<PlayerState.State> tumbles =
    [
        PlayerState.State.eBlock, PlayerState.State.eBlockFail, PlayerState.State.eBlocked, PlayerState.State.eRebound, PlayerState.State.eReboundFallDown,
        PlayerState.State.eLayup, PlayerState.State.eFollowingLayup, PlayerState.State.eDunk, PlayerState.State.eFollowingDunk, PlayerState.State.aAlleyoopDunk,
        PlayerState.State.eDunkHitFall, PlayerState.State.eFall, PlayerState.State.eFallGround, PlayerState.State.eFallLostBall, PlayerState.State.eCrossedDown,
    ];

    /// <summary>Where the match had him in the last frame.</summary>
    Vector3 goal;

    public Vector3 Place { get; private set; }

    /// <summary>Metres a second.</summary>
    public Vector3 Velocity { get; private set; }

    /// <summary>Metres along the floor from his place in the match.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>He jumps, hangs, falls or lies: he can't go round anybody.</summary>
    public bool IsTumbling => !view.player.m_bOnGround || view.player.CurState() is { } state && tumbles.Contains(state);

    /// <summary>Most metres that he stands aside for others to be seen.</summary>
    public float Farthest => view.player.m_bWithBall ? HOLDERS_FARTHEST : view.IsMainRole ? OWN_FARTHEST : FARTHEST;

    /// <summary>Share of his usual way of making room that is left to him: the farther one's own player is from his place, the more others go round him.</summary>
    public float Slack => view.IsMainRole ? Math.Max(1 - Offset.Length() / OWN_FARTHEST, LEAST_SLACK) : 1;

    /// <summary>Puts him at his place in the match.</summary>
    public void Rest()
    {
        Place = goal = view.Place with { Y = 0 };
        Velocity = Offset = Vector3.Zero;
    }

    /// <summary>From his place in the match to where he dribbles.</summary>
    Vector3 Sway
    {
        get
        {
            if (view.animView?.DribblesInRow is not (> 0 and var dribbles))
                return Vector3.Zero;
            var (right, far) = spots[dribbles % spots.Length];
            var ahead = IM.Utils.Convert(view.player.forward);
            return right * Vector3.Cross(Vector3.UnitY, ahead) + far * ahead;
        }
    }

    /// <param name="aside">Metres to the right of his place in the match at which he would be seen beside the others.</param>
    /// <returns>The velocity with which he comes there.</returns>
    public Vector3 Steer(float aside, float deltaTime)
    {
        var before = goal;
        goal = view.Place with { Y = 0 };
        if (!view.IsPlaced || view.IsPosed || Vector3.Distance(goal, before) > PlayerView.MOVED)
            Rest();
        var left = goal + aside * Vector3.UnitX + Sway - Place;
        var most = Math.Max(IsTumbling && !view.IsOnWayToRing ? TUMBLING_CATCH_UP : view.IsMainRole ? OWN_CATCH_UP : CATCH_UP, left.Length() * HURRY);
        return Move.Towards(Vector3.Zero, (goal - before) / deltaTime + Move.Towards(Vector3.Zero, left * RETURN, most), FASTEST);
    }

    public Vector3 Accelerate(Vector3 wanted, float deltaTime) =>
        Move.Towards(Velocity, Vector3.Lerp(Velocity, wanted, Math.Min(RESPONSE * deltaTime, 1)), (view.IsMainRole ? OWN_PUSH_OFF : PUSH_OFF) * deltaTime);

    /// <param name="velocity">As others let him go; however hard they push, he isn't faster than a runner.</param>
    public void Go(Vector3 velocity, float deltaTime)
    {
        Velocity = Move.Towards(Vector3.Zero, velocity, FASTEST);
        Place += Velocity * deltaTime;
        Offset = Place - goal;
    }
}
