namespace Courtlark.Client;

/// <summary>A player gives way to who would get into him: see <see cref="Shoving"/>.</summary>
public sealed class Push(PlayerView view)
{
    /// <summary>Metres from his place at most; whoever jumps in vain, falls or lies goes farther.</summary>
    const float FARTHEST = 0.8f, FARTHEST_TUMBLING = 1.4f;

    /// <summary>Seconds in which he is pushed away, and comes back; from a jump or a fall he hardly does.</summary>
    const float AWAY_TIME = 0.06f, BACK_TIME = 0.25f, LYING_TIME = 1.5f;

    /// <summary>The same for a dunker, who has to be under the ring in time.</summary>
    const float TO_RING_TIME = 0.1f;

    /// <summary>Metres around whoever jumps or falls, and around whoever swings from the ring with an arm free.</summary>
    const float LANDING_ROOM = 0.55f, SWINGING_ROOM = 1.1f;

    /// <summary>The same around whoever lies, and around whoever walks and cheers or mourns with his arms; how high the hips are of who lies.</summary>
    const float LYING_ROOM = 1.15f, WALKING_ROOM = 0.7f, LYING = 0.5f;

    /// <summary>Metres a second.</summary>
    const float FASTEST = 4.5f;

    /// <summary>Jumps with their take-off and landing, and falls.</summary>
    static readonly HashSet<PlayerState.State> tumbles =
    [
        PlayerState.State.eBlock, PlayerState.State.eBlockFail, PlayerState.State.eBlocked, PlayerState.State.eRebound, PlayerState.State.eReboundFallDown,
        PlayerState.State.eLayup, PlayerState.State.eFollowingLayup, PlayerState.State.eDunk, PlayerState.State.eFollowingDunk, PlayerState.State.aAlleyoopDunk,
        PlayerState.State.eDunkHitFall, PlayerState.State.eFall, PlayerState.State.eFallGround, PlayerState.State.eFallLostBall, PlayerState.State.eCrossedDown,
    ];

    readonly Player player = view.player;

    /// <summary>Of him, as the picture shows him.</summary>
    [Flags]
    public enum Sides { None, Left, Right }

    /// <summary>Where somebody is who jumps or falls with him: he doesn't go there for the ball.</summary>
    public Sides Opponents { get; set; }

    /// <summary>Metres along the floor by which others push him away.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Metres a second.</summary>
    public Vector3 Speed { get; private set; }

    public void Rest() => Offset = Speed = Vector3.Zero;

    /// <summary>How much of the way that two need he gives.</summary>
    public float Softness => !view.IsPlaced || view.IsPosed || view.IsOnWayToRing ? 0
        : player.m_bWithBall ? 0.15f : view.IsMainRole ? 0.5f : 1;

    /// <summary>He jumps, hangs, falls or lies: he can't go round anybody.</summary>
    public bool IsTumbling => !player.m_bOnGround || player.CurState() is { } state && tumbles.Contains(state);

    /// <summary>He jumps, falls or lies, and hardly comes back from where he was pushed.</summary>
    public bool StaysAside => IsTumbling && !FliesToRing;

    bool FliesToRing => !player.m_bOnGround && player.m_StateMachine?.m_curState is IStateDunk;

    public bool IsLying => IsTumbling && view.Bulk.HipHeight < LYING;

    /// <summary>Metres that bystanders leave around him, below him too.</summary>
    public float RoomBelow => !IsTumbling ? view.IsOnErrand ? WALKING_ROOM : 0 : IsLying ? LYING_ROOM : FliesToRing ? SWINGING_ROOM : LANDING_ROOM;

    /// <param name="kept">How far he is pushed away already and doesn't come back from.</param>
    /// <param name="push">What is missing.</param>
    public void GiveWay(Vector3 kept, Vector3 push, float deltaTime)
    {
        var wanted = push == Vector3.Zero ? push : Move.Towards(Vector3.Zero, kept + push, IsLying || IsTumbling && !view.BlocksShot ? FARTHEST_TUMBLING : FARTHEST);
        var isPushed = wanted.Length() > Offset.Length() || push != Vector3.Zero && kept != Vector3.Zero;
        var time = isPushed ? AWAY_TIME : FliesToRing ? TO_RING_TIME : IsTumbling ? LYING_TIME : BACK_TIME;
        // Nobody slides on once there is room.
        if (!isPushed && Vector3.Dot(Speed, Offset) > 0)
            Speed *= Math.Max(1 - deltaTime / AWAY_TIME, 0);
        var (x, z) = (Speed.X, Speed.Z);
        Vector3 to = new(Move.Damp(Offset.X, wanted.X, ref x, time), 0, Move.Damp(Offset.Z, wanted.Z, ref z, time));
        Speed = Move.Towards(Vector3.Zero, new(x, 0, z), FASTEST);
        Offset = Move.Towards(Offset, to, FASTEST * deltaTime);
    }

    public void Update()
    {
        if (view.IsPlaced)
            view.model?.root?.Position += Offset;
    }
}
