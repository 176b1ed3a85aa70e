namespace Courtlark.Client;

/// <summary>A player steps aside for others: see <see cref="ElbowRoom"/>.</summary>
public sealed class Sidestep(PlayerView view)
{
    /// <summary>Most metres that a player is drawn beside his place: normally, and for the controlled player during play.</summary>
    const float FARTHEST = 1.8f, OWN_FARTHEST = 0.55f;

    /// <summary>Seconds for a move across the picture, and for one in depth, which is hardly seen.</summary>
    const float ASIDE_TIME = 0.12f, BEHIND_TIME = 0.07f;

    /// <summary>Metres a second.</summary>
    const float FASTEST_STEP = 3.2f;

    /// <summary>
    /// Metres from the ring within which a player is drawn ahead of the flier: for a dunk, and for a layup, which may end beyond the ring;
    /// and seconds of look-ahead.
    /// </summary>
    const float AHEAD_OF_DUNK = 1.3f, AHEAD_OF_LAYUP = -0.4f, FORESIGHT = 0.15f;

    /// <summary>Metres from the flier in the match beyond which a player is no longer drawn on his other side.</summary>
    const float TOO_FAR = 1.6f;

    /// <summary>Degrees that the chest leans per metre aside, and at most.</summary>
    const float LEAN = 22, FARTHEST_LEAN = 9;

    float asideSpeed, behindSpeed;

    /// <summary>1 to the right of whoever flies to the ring, -1 to the left, 0 while nobody does.</summary>
    int side;

    /// <summary>Metres to the right of his place.</summary>
    public float Aside { get; private set; }

    /// <summary>Metres behind his place.</summary>
    public float Behind { get; private set; }

    public Vector3 Offset => new(Aside, 0, Behind);

    /// <summary>Where he is drawn across the picture, in metres to the right, and his speed there in metres a second.</summary>
    public (float Place, float Pace) Across => (view.Place.X + Aside, view.Pace.X + asideSpeed);

    /// <summary>Metres a second.</summary>
    public float Pace => MathF.Abs(asideSpeed) + MathF.Abs(behindSpeed);

    public float Farthest => view.IsMainRole && view.player.match.IsInState(MatchState.State.ePlaying) ? OWN_FARTHEST : FARTHEST;

    /// <summary>On which side of the first player the second stays while one of them flies to the ring: 1 for right, -1 for left, 0 if neither does.</summary>
    public static int SideOfFlier(PlayerView one, PlayerView other) => one.IsOnWayToRing ? other.Sidestep.side : other.IsOnWayToRing ? -one.Sidestep.side : 0;

    /// <summary>Before a play the ball holder has his defender on the right, where the camera stands.</summary>
    public static int SideOfHolder(Player one, Player other) =>
        !one.match.IsInState(MatchState.State.eBegin) ? 0 : one.m_bWithBall && one.m_defenseTarget == other ? 1 : other.m_bWithBall && other.m_defenseTarget == one ? -1 : 0;

    /// <summary>
    /// At take-off everybody gets a side until the landing: ahead of the flier, or behind him. A player changes sides only if he is too far
    /// on the other one in the match.
    /// </summary>
    public void TakeSide(PlayerView? flier)
    {
        if (flier == null || flier == view)
        {
            side = 0;
            return;
        }
        var apart = view.Place.X - flier.Place.X;
        if (side == 0)
        {
            var ring = (float)view.player.match.mCurScene.mBasket.m_vShootTarget.x;
            var start = flier.Place.X - ring;
            var coming = view.Place.X + view.Pace.X * FORESIGHT - ring;
            var ahead = flier.player.m_StateMachine?.m_curState is IStateDunk ? AHEAD_OF_DUNK : AHEAD_OF_LAYUP;
            side = MathF.Abs(start) < AHEAD_OF_DUNK ? MathF.Sign(apart + Aside) : MathF.Sign(start) * (coming * MathF.Sign(start) > ahead ? 1 : -1);
        }
        else if (!flier.player.m_bOnGround && side * apart < -TOO_FAR)
            side = -side;
    }

    public void Rest() => Aside = Behind = asideSpeed = behindSpeed = 0;

    public void GoAside(float wanted)
    {
        var before = Offset;
        Aside = Approach(Aside, wanted, ref asideSpeed, ASIDE_TIME);
        asideSpeed = Math.Clamp(asideSpeed, -FASTEST_STEP, FASTEST_STEP);
        Follow(before);
    }

    public void GoBehind(float wanted)
    {
        var before = Offset;
        Behind = Approach(Behind, wanted, ref behindSpeed, BEHIND_TIME);
        Follow(before);
    }

    /// <summary>A player who lies, or jumps or falls beside an opponent, keeps his offset.</summary>
    float Approach(float from, float wanted, ref float speed, float time)
    {
        if (view.Push.Opponents == default && !view.Push.IsLying)
            return Move.Damp(from, wanted, ref speed, time);
        speed = 0;
        return from;
    }

    /// <summary>During a pose nothing resets the root, so only the change of the offset is added.</summary>
    void Follow(Vector3 before)
    {
        if (!view.IsPlaced)
            view.model?.root?.Position += Offset - before;
    }

    public void Update()
    {
        if (!view.IsPlaced || view.model is not { root: { } root } model)
            return;
        root.Position += Offset;
        if (!view.player.m_bWithBall && model.chest is { } chest)
            chest.Rotation = Turn.About(Vector3.UnitZ, -Math.Clamp(LEAN * (Aside + view.Push.Offset.X), -FARTHEST_LEAN, FARTHEST_LEAN)) * chest.Rotation;
    }
}
