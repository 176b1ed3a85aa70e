namespace Courtlark.Client;

/// <summary>
/// In the match players may stand where others do. They are drawn beside each other, as the match camera sees them, and come back to
/// their places when it is free there. The one with the ball, and who is about to touch it, stay where they are. Until there is room
/// beside somebody, and while they only pass, one goes behind the other.
/// </summary>
sealed class ElbowRoom : Crowd<ElbowRoom.Body>
{
    /// <summary>Metres from one middle to the next across the picture; more for those who cheer or mourn with their arms, and in one shirt.</summary>
    const float WIDTH = 1.1f, ARMS_WIDTH = 1.2f, MATES_WIDTH = 1.2f;

    /// <summary>Metres of depth up to which all make room for whoever flies to the ring, however high he is, and in which that ends.</summary>
    const float BELOW_FLIER = 1.7f, BELOW_FLIER_FADE = 0.8f;

    /// <summary>Metres of depth up to which they would stand in each other: then they part also when they only pass.</summary>
    const float TOUCHING = 0.4f;

    /// <summary>How much higher in the picture a metre of depth is than a metre of height is high.</summary>
    const float DEPTH_RISE = 0.42f;

    /// <summary>Metres up the picture: up to the first one hides most of the other, from the second on he sees over him.</summary>
    const float HIDDEN = 0.65f, CLEAR = 1.15f;

    /// <summary>Metres between two bodies that stand behind each other, and from a player's place to where he is drawn at most.</summary>
    const float THICKNESS = 0.85f, FARTHEST_BEHIND = 0.85f;

    /// <summary>Metres of depth between their places from which on each comes to his own side of the other.</summary>
    const float OWN_DEPTH = 0.8f;

    /// <summary>Metres a second across the picture: up to the first they go together, from the second on they only pass each other.</summary>
    const float TOGETHER = 4, PASSING = 7;

    /// <summary>Metres between their places from which on each comes to his own side, and where there is no room for all as they stand.</summary>
    const float OWN_SIDE = 0.9f, OWN_SIDE_CROWDED = 0.15f;

    /// <summary>Metres missing between all of them in which they still stand as they do, and that it has to bring if some change sides.</summary>
    const float CROWDED = 0.25f, WORTH_IT = 0.2f;

    /// <summary>Metres in which neither is on any side yet.</summary>
    const float SAME = 0.05f;

    /// <summary>Seconds by which they look ahead: making room takes time, and getting past each other more.</summary>
    const float LEAD = 0.1f, PASSING_LEAD = 0.15f;

    /// <summary>Metres of depth from which on the camera's slant counts, and how much of it at most.</summary>
    const float NEAR_EYE = 3, STEEPEST = 1;

    /// <summary>How often all pairs are looked at.</summary>
    const int ROUNDS = 24;

    /// <summary>Of what is missing, how much they give in a round: where there is no room for all, each gets his share of it.</summary>
    const float GIVING = 0.35f;

    /// <summary>Metres that may be missing.</summary>
    const float ENOUGH = 0.002f;

    /// <summary>Made once, for a frame allocates nothing.</summary>
    readonly Pair part;

    readonly Gap[,] gaps = new Gap[MOST, MOST];

    /// <summary>Between two, across the picture.</summary>
    struct Gap
    {
        /// <summary>Of one where the other stays: 1 to the right.</summary>
        public int Side;

        /// <summary>Metres from one to the other in the match, and that they need.</summary>
        public float Way, Width;
    }

    internal struct Body
    {
        public PlayerView View;
        public Vector3 Place, Coming;
        public float Freedom, Aside, Behind;

        /// <summary>Metres to the right that the camera's sight to him goes for each metre of depth.</summary>
        public float Slant;

        /// <summary>Metres aside that he can go.</summary>
        public float Farthest;

        /// <summary>From left to right where all are in the same place: some go to either side of the one with the ball.</summary>
        public readonly int Rank => View.player.m_bWithBall ? 0 : View.player.index % 2 == 0 ? -1 - View.player.index : View.player.index;
    }

    public ElbowRoom(MatchView view) : base(view) => part = Part;

    protected override Body Measure(PlayerView player) =>
        new()
        {
            View = player,
            Place = player.Place,
            Coming = player.Place + player.Pace * LEAD,
            Freedom = player.Freedom,
            Slant = SlantTo(player.Place),
            Farthest = player.Sidestep.Farthest,
        };

    static float SlantTo(Vector3 place) =>
        Camera.Main is { } camera && place - camera.Object.Position is { Z: > NEAR_EYE } way ? Math.Clamp(way.X / way.Z, -STEEPEST, STEEPEST) : 0;

    public void Arrange(float deltaTime)
    {
        var seen = Gather();
        PlayerView? flier = null;
        foreach (ref var body in seen)
            if (body.View.IsOnWayToRing)
                flier = body.View;
        foreach (ref var body in seen)
            body.View.Sidestep.TakeSide(flier);
        Spread(seen);
        foreach (ref var body in seen)
            body.View.Sidestep.GoAside(body.Aside);
        ForPairs(seen, ROUNDS, Line);
        foreach (ref var body in seen)
        {
            body.View.Sidestep.GoBehind(body.Behind);
            body.View.MeasurePace(deltaTime);
        }
    }

    /// <summary>All stay on their sides of the others, unless that leaves them no room.</summary>
    void Spread(Span<Body> seen)
    {
        var missing = Spread(seen, OWN_SIDE);
        if (missing < CROWDED)
            return;
        Span<float> asides = stackalloc float[MOST];
        for (var i = 0; i < seen.Length; i++)
            asides[i] = seen[i].Aside;
        if (Spread(seen, OWN_SIDE_CROWDED) > missing - WORTH_IT)
            for (var i = 0; i < seen.Length; i++)
                seen[i].Aside = asides[i];
    }

    /// <returns>Metres that are still missing.</returns>
    float Spread(Span<Body> seen, float ownSide)
    {
        for (var one = 0; one < seen.Length; one++)
        {
            seen[one].Aside = 0;
            for (var other = one + 1; other < seen.Length; other++)
                GapOf(seen[one], seen[other]) = Between(seen[one], seen[other], ownSide);
        }
        ForPairs(seen, ROUNDS, part);
        var missing = 0f;
        for (var one = 0; one < seen.Length; one++)
            for (var other = one + 1; other < seen.Length; other++)
                missing += Math.Max(Missing(seen[one], seen[other]), 0);
        return missing;
    }

    ref Gap GapOf(in Body one, in Body other) => ref gaps[one.View.player.index, other.View.player.index];

    static Gap Between(in Body one, in Body other, float ownSide)
    {
        var slant = (one.Slant + other.Slant) / 2;
        var way = other.Coming - one.Coming;
        way.X -= slant * way.Z;
        var apart = other.Place.X - one.Place.X - slant * (other.Place.Z - one.Place.Z);
        if (Sidestep.SideOfFlier(one.View, other.View) is not 0 and var sideOfFlier)
            apart = sideOfFlier;
        else if (Sidestep.SideOfHolder(one.View.player, other.View.player) is not 0 and var sideOfHolder)
            apart = sideOfHolder;
        else if (MathF.Abs(apart) < ownSide)
            apart += other.View.Sidestep.Aside - one.View.Sidestep.Aside;
        return new()
        {
            Side = MathF.Sign(MathF.Abs(apart) < SAME ? other.Rank - one.Rank : apart),
            Way = way.X,
            Width = one.Freedom + other.Freedom > 0 ? Width(one, other, way) : 0,
        };
    }

    float Missing(in Body one, in Body other)
    {
        var gap = GapOf(one, other);
        return gap.Width > 0 ? gap.Width - gap.Side * (gap.Way + other.Aside - one.Aside) : 0;
    }

    /// <summary>Beside each other.</summary>
    bool Part(ref Body one, ref Body other)
    {
        var missing = Missing(one, other) * GIVING;
        if (missing <= ENOUGH)
            return false;
        missing *= GapOf(one, other).Side / (one.Freedom + other.Freedom);
        one.Aside = Math.Clamp(one.Aside - missing * one.Freedom, -one.Farthest, one.Farthest);
        other.Aside = Math.Clamp(other.Aside + missing * other.Freedom, -other.Farthest, other.Farthest);
        return true;
    }

    /// <summary>Behind each other, as far as they aren't beside each other yet.</summary>
    static bool Line(ref Body one, ref Body other)
    {
        var freedom = one.Freedom + other.Freedom;
        var beside = Beside(one.View.Sidestep.Across, other.View.Sidestep.Across);
        if (freedom <= 0 || beside >= THICKNESS)
            return false;
        var behind = other.Place.Z - one.Place.Z;
        if (MathF.Abs(behind) < OWN_DEPTH)
            behind += other.View.Sidestep.Behind - one.View.Sidestep.Behind;
        var side = MathF.Sign(MathF.Abs(behind) < SAME ? other.Rank - one.Rank : behind);
        var missing = (MathF.Sqrt(THICKNESS * THICKNESS - beside * beside) - side * (other.Place.Z + other.Behind - one.Place.Z - one.Behind)) * GIVING;
        if (missing <= ENOUGH)
            return false;
        one.Behind = Math.Clamp(one.Behind - side * missing * one.Freedom / freedom, -FARTHEST_BEHIND, FARTHEST_BEHIND);
        other.Behind = Math.Clamp(other.Behind + side * missing * other.Freedom / freedom, -FARTHEST_BEHIND, FARTHEST_BEHIND);
        return true;
    }

    /// <returns>Metres across the picture at the least, now and in a moment: who passes somebody is behind or before him in time.</returns>
    static float Beside((float Place, float Pace) one, (float Place, float Pace) other)
    {
        var now = other.Place - one.Place;
        var soon = now + (other.Pace - one.Pace) * PASSING_LEAD;
        return now * soon < 0 ? 0 : Math.Min(MathF.Abs(now), MathF.Abs(soon));
    }

    static float Depth(Vector3 way) => (way with { X = 0 }).Length();

    /// <summary>What they need between them.</summary>
    static float Width(in Body one, in Body other, Vector3 way)
    {
        if (one.View.IsOnWayToRing || other.View.IsOnWayToRing)
            return WIDTH * Math.Clamp((BELOW_FLIER + BELOW_FLIER_FADE - MathF.Abs(way.Z)) / BELOW_FLIER_FADE, 0, 1);
        var hidden = Math.Clamp((CLEAR - MathF.Abs(way.Y + way.Z * DEPTH_RISE)) / (CLEAR - HIDDEN), 0, 1);
        var together = Math.Clamp((PASSING - MathF.Abs(one.View.Pace.X - other.View.Pace.X)) / (PASSING - TOGETHER), 0, 1);
        var touching = Math.Clamp(2 - Depth(way) / TOUCHING, 0, 0.8f);
        return hidden * Math.Max(together, touching)
            * (one.View.NeedsArmsRoom || other.View.NeedsArmsRoom ? ARMS_WIDTH : one.View.player.m_team == other.View.player.m_team ? MATES_WIDTH : WIDTH);
    }
}
