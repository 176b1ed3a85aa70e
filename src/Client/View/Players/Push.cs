namespace Courtlark.Client;

/// <summary>How others push a player aside: see <see cref="Shoving"/>.</summary>
public sealed class Push(PlayerView view)
{
    /// <summary>Most metres from his place: normally, and if he jumps in vain, falls or lies.</summary>
    const float FARTHEST = 0.8f, FARTHEST_TUMBLING = 1.4f;

    /// <summary>Seconds in which he is pushed away, in which he comes back, and in which he does so from a jump or a fall.</summary>
    const float AWAY_TIME = 0.06f, BACK_TIME = 0.25f, LYING_TIME = 1.5f;

    /// <summary>Seconds in which a dunker comes back, as he has to be under the ring in time.</summary>
    const float TO_RING_TIME = 0.1f;

    /// <summary>Metres kept free around a player who jumps or falls, and around one who swings from the ring with an arm free.</summary>
    const float LANDING_ROOM = 0.55f, SWINGING_ROOM = 1.1f;

    /// <summary>Metres kept free around a player who lies, and around one who walks between two plays; and the hip height below which a player lies.</summary>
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

    /// <summary>Sides of the player as seen in the picture.</summary>
    [Flags]
    public enum Sides { None, Left, Right }

    /// <summary>The sides on which somebody jumps or falls with him; his reach for the ball is limited there.</summary>
    public Sides Opponents { get; set; }

    /// <summary>Metres along the floor by which others push him away.</summary>
    public Vector3 Offset { get; private set; }

    /// <summary>Metres a second.</summary>
    public Vector3 Speed { get; private set; }

    public void Rest() => Offset = Speed = Vector3.Zero;

    /// <summary>Relative weight of how far he gives way when two collide.</summary>
    public float Softness => !view.IsPlaced || view.IsPosed || view.IsOnWayToRing ? 0
        : player.m_bWithBall || view.IsReachingShot ? 0.15f : view.IsMainRole ? 0.5f : 1;

    /// <summary>He jumps, hangs, falls or lies: he can't go round anybody.</summary>
    public bool IsTumbling => !player.m_bOnGround || player.CurState() is { } state && tumbles.Contains(state);

    /// <summary>He jumps, falls or lies, and hardly comes back from where he was pushed.</summary>
    public bool StaysAside => IsTumbling && !FliesToRing;

    bool FliesToRing => !player.m_bOnGround && player.m_StateMachine?.m_curState is IStateDunk;

    public bool IsLying => IsTumbling && view.Bulk.HipHeight < LYING;

    /// <summary>Metres that others keep from him, also while he is above them.</summary>
    public float RoomBelow => !IsTumbling ? view.IsOnErrand ? WALKING_ROOM : 0 : IsLying ? LYING_ROOM : FliesToRing ? SWINGING_ROOM : LANDING_ROOM;

    /// <param name="kept">The part of his earlier push from which he doesn't come back.</param>
    /// <param name="push">How much farther he has to give way.</param>
    public void GiveWay(Vector3 kept, Vector3 push, float deltaTime)
    {
        var wanted = push == Vector3.Zero ? push : Move.Towards(Vector3.Zero, kept + push, IsLying || IsTumbling && !view.BlocksShot ? FARTHEST_TUMBLING : FARTHEST);
        var isPushed = wanted.Length() > Offset.Length() || push != Vector3.Zero && kept != Vector3.Zero;
        var time = isPushed ? AWAY_TIME : FliesToRing ? TO_RING_TIME : IsTumbling ? LYING_TIME : BACK_TIME;
        // Nobody slides on once there is room.
        if (!isPushed && Vector3.Dot(Speed, Offset) > 0)
            Speed *= Math.Max(1 - deltaTime / AWAY_TIME, 0);
        var speed = Speed;
        var next = Move.Damp(Offset, wanted, ref speed, time);
        Speed = Move.Towards(Vector3.Zero, speed, FASTEST);
        Offset = Move.Towards(Offset, next, FASTEST * deltaTime);
    }

    public void Update()
    {
        if (view.IsPlaced)
            view.model?.root?.Position += Offset;
    }
}
