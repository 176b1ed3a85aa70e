namespace Courtlark.Client;

/// <summary>
/// The match lets players overlap. Here they are drawn side by side, as the match camera sees them, and return to their places when there
/// is room. The player with the ball stays put, and one about to touch it hardly moves. Until there is room, or while two only pass each
/// other, one is drawn behind the other.
/// </summary>
sealed class ElbowRoom : Crowd<ElbowRoom.Body>
{
    /// <summary>Metres between two players across the picture: normally, if one needs room for his arms, and between teammates.</summary>
    const float WIDTH = 1.1f, ARMS_WIDTH = 1.2f, MATES_WIDTH = 1.2f;

    /// <summary>Metres of depth within which players make room for one flying to the ring, however high he is, and over which that fades out.</summary>
    const float BELOW_FLIER = 1.7f, BELOW_FLIER_FADE = 0.8f;

    /// <summary>Metres within which two bodies would overlap: then they part even if they only pass each other.</summary>
    const float TOUCHING = 0.4f;

    /// <summary>How far a metre of depth moves a player up the picture, relative to a metre of height.</summary>
    const float DEPTH_RISE = 0.42f;

    /// <summary>Metres up the picture between two players: below the first, one hides most of the other; above the second, he hides nothing.</summary>
    const float HIDDEN = 0.65f, CLEAR = 1.15f;

    /// <summary>Metres between two players drawn one behind the other, and the farthest that either is moved in depth.</summary>
    const float THICKNESS = 1.05f, FARTHEST_BEHIND = 1.05f;

    /// <summary>Metres of depth between their places below which the one already drawn behind tends to stay there.</summary>
    const float OWN_DEPTH = 0.8f;

    /// <summary>Metres a second of relative speed across the picture: below the first, two players move together; above the second, they only pass each other.</summary>
    const float TOGETHER = 4, PASSING = 7;

    /// <summary>Metres across between their places below which players tend to keep the sides they are drawn on: normally, and when there is too little room.</summary>
    const float OWN_SIDE = 0.9f, OWN_SIDE_CROWDED = 0.15f;

    /// <summary>Metres of missing room in total: what is tolerated before players change sides, and what changing has to gain.</summary>
    const float CROWDED = 0.25f, WORTH_IT = 0.2f;

    /// <summary>Metres below which two players count as being in the same place.</summary>
    const float SAME = 0.05f;

    /// <summary>Seconds of look-ahead: for making room, and for passing each other.</summary>
    const float LEAD = 0.1f, PASSING_LEAD = 0.3f;

    /// <summary>Metres from the camera beyond which the slant of its line of sight counts, and the limit of that slant.</summary>
    const float NEAR_EYE = 3, STEEPEST = 1;

    /// <summary>Most passes over all pairs in a frame.</summary>
    const int ROUNDS = 24;

    /// <summary>Share of the missing room that a pair makes in each pass, so that a shortage is spread over everybody.</summary>
    const float GIVING = 0.35f;

    /// <summary>Metres of missing room that are ignored.</summary>
    const float ENOUGH = 0.002f;

    /// <summary>Created once, so that frames don't allocate.</summary>
    readonly Pair part;

    readonly Gap[,] gaps = new Gap[MOST, MOST];

    /// <summary>The gap between two players across the picture.</summary>
    struct Gap
    {
        /// <summary>On which side of the first player the second stays: 1 for right, -1 for left.</summary>
        public int Side;

        /// <summary>Metres from the first player to the second in the match, and metres they need.</summary>
        public float Way, Width;
    }

    internal struct Body
    {
        public PlayerView View;
        public Vector3 Place, Coming;
        public float Freedom, Aside, Behind;

        /// <summary>Metres to the right per metre of depth along the camera's line of sight to him.</summary>
        public float Slant;

        /// <summary>Most metres that he can move aside.</summary>
        public float Farthest;

        /// <summary>Order from left to right of players in the same place, with the ball holder in the middle.</summary>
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

    /// <summary>Players keep their sides, unless that leaves too little room.</summary>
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

    /// <returns>Metres of room still missing in total.</returns>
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

    /// <summary>Moves two players apart across the picture.</summary>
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

    /// <summary>Moves two players apart in depth, as far as they aren't side by side yet.</summary>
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

    /// <returns>Metres between two players across the picture, now or in a moment, whichever is less; 0 if they cross meanwhile.</returns>
    static float Beside((float Place, float Pace) one, (float Place, float Pace) other)
    {
        var now = other.Place - one.Place;
        var soon = now + (other.Pace - one.Pace) * PASSING_LEAD;
        return now * soon < 0 ? 0 : Math.Min(MathF.Abs(now), MathF.Abs(soon));
    }

    static float Depth(Vector3 way) => (way with { X = 0 }).Length();

    /// <summary>Metres that two players need between them across the picture.</summary>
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
