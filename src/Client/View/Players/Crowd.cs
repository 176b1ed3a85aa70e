namespace Courtlark.Client;

/// <summary>
/// Keeps the players' bodies apart. The match lets them overlap and run through each other. Here everybody makes for his place in the
/// match, goes round whoever is in his way, and never enters him: see <see cref="Footing"/>.
/// </summary>
sealed class Crowd
{
    /// <summary>Least metres between the middles of two players side by side in the picture, and one behind the other.</summary>
    const float WIDTH = 0.85f, THICKNESS = 0.65f;

    /// <summary>Passes over all pairs, as making room for one player may bring another too close.</summary>
    const int ROUNDS = 16;

    /// <summary>Seconds in which two players who come near each other slow down, and metres a second at which they part if they are too close.</summary>
    const float BRAKING_TIME = 0.07f, PARTING = 2;

    /// <summary>Seconds of look-ahead for going round each other, and the least that is counted with.</summary>
    const float FORESIGHT = 0.5f, SOONEST = 0.12f;

    /// <summary>Metres a second: closing speed from which two go round each other, and the fastest that they step aside for that.</summary>
    const float CLOSING = 1, STEP_ASIDE = 3;

    /// <summary>Metres below which the side on which two will pass each other is still open.</summary>
    const float SAME = 0.03f;

    /// <summary>Metres across the picture between two players who would hide each other: normally, and if one needs room for his arms.</summary>
    const float SIDE_BY_SIDE = 1.1f, ARMS_WIDTH = 1.2f;

    /// <summary>How far a metre of depth moves a player up the picture, relative to a metre of height.</summary>
    const float DEPTH_RISE = 0.42f;

    /// <summary>Metres up the picture between two players: below the first, one hides most of the other; above the second, he hides nothing.</summary>
    const float HIDDEN = 0.65f, CLEAR = 1.15f;

    /// <summary>Metres a second of relative speed across the picture: below the first, two players move together; above the second, they only pass each other.</summary>
    const float TOGETHER = 5.5f, PASSING = 9.5f;

    /// <summary>Seconds of look-ahead for standing beside each other, and in addition for running past somebody who stands.</summary>
    const float LEAD = 0.12f, PASSING_LEAD = 0.2f;

    /// <summary>Metres a second across the picture below which a player stands.</summary>
    const float STANDING = 0.3f;

    /// <summary>Metres across between their places in the match below which two players keep the sides on which they are drawn.</summary>
    const float OWN_SIDE = 0.9f;

    /// <summary>The same while one of them flies to the ring: whoever guards him backs away ahead of him.</summary>
    const float FLIERS_SIDE = 1.6f;

    /// <summary>The same metres times metres a second at which they move apart: then one has run past the other.</summary>
    const float RUNNING_ON = 1.5f;

    /// <summary>Share of the missing room that a pair makes in each pass, so that a shortage is spread over everybody.</summary>
    const float GIVING = 0.35f;

    /// <summary>Metres from the camera beyond which the slant of its line of sight counts, and the limit of that slant.</summary>
    const float NEAR_EYE = 3, STEEPEST = 1;

    readonly Body[] bodies = new Body[Player.MAX_COUNT];

    /// <summary>How near the players may come to each other in this frame.</summary>
    readonly Gap[,] gaps = new Gap[Player.MAX_COUNT, Player.MAX_COUNT];

    /// <param name="Way">The direction from the first player to the second.</param>
    /// <param name="Allowed">Metres a second at which they may come nearer.</param>
    readonly record struct Gap(Vector2 Way, float Allowed);

    struct Body
    {
        public PlayerView View;

        /// <summary>Where he is drawn, and how he moves there, in metres a second.</summary>
        public Vector3 Place, Velocity;

        /// <summary>Where the match will have him in a moment.</summary>
        public Vector3 Coming;

        /// <summary>Relative weight of how far he gives way.</summary>
        public float Yielding;

        /// <summary>Metres to the right per metre of depth along the camera's line of sight to him.</summary>
        public float Slant;

        /// <summary>Most metres that he stands aside.</summary>
        public float Farthest;

        /// <summary>Metres to the right of his place in the match at which he is seen beside the others.</summary>
        public float Aside;

        /// <summary>Order from left to right of players in the same place, with the ball holder in the middle.</summary>
        public readonly int Rank => View.player.m_bWithBall ? 0 : View.player.index % 2 == 0 ? -1 - View.player.index : 1 + View.player.index;
    }

    delegate void Pair(ref Body one, ref Body other);

    readonly MatchView view;

    /// <summary>Created once, so that frames don't allocate.</summary>
    readonly Pair measureGap, keepOut;

    public Crowd(MatchView view)
    {
        this.view = view;
        (measureGap, keepOut) = (MeasureGap, KeepOut);
    }

    public void Update(float deltaTime)
    {
        if (deltaTime <= 0)
            return;
        var seen = Gather();
        for (var round = 0; round < ROUNDS; round++)
            ForPairs(seen, StandBeside);
        foreach (ref var body in seen)
            body.Velocity = body.View.Footing.Steer(body.Aside, deltaTime);
        ForPairs(seen, GoRound);
        foreach (ref var body in seen)
            body.Velocity = body.View.Footing.Accelerate(body.Velocity, deltaTime);
        ForPairs(seen, measureGap);
        for (var round = 0; round < ROUNDS; round++)
            ForPairs(seen, keepOut);
        foreach (ref var body in seen)
            body.View.Footing.Go(body.Velocity, deltaTime);
    }

    Span<Body> Gather()
    {
        var count = 0;
        for (var i = 0; i < Player.MAX_COUNT; i++)
            if (view.GetPlayerView(i) is { model.root.ActiveInScene: true } player)
                bodies[count++] = new()
                {
                    View = player,
                    Place = player.Footing.Place + player.Lunge,
                    Coming = player.Place + player.Pace * LEAD,
                    Yielding = player.Yielding * player.Footing.Slack,
                    Slant = SlantTo(player.Place),
                    Farthest = player.Footing.Farthest,
                };
        return bodies.AsSpan(0, count);
    }

    static void ForPairs(Span<Body> seen, Pair meet)
    {
        for (var one = 0; one < seen.Length; one++)
            for (var other = one + 1; other < seen.Length; other++)
                if (seen[one].Yielding + seen[other].Yielding > 0 && !seen[one].View.ReachesShotOf(seen[other].View) && !seen[other].View.ReachesShotOf(seen[one].View))
                    meet(ref seen[one], ref seen[other]);
    }

    static float SlantTo(Vector3 place) =>
        Camera.Main is { } camera && place - camera.Object.Position is { Z: > NEAR_EYE } way ? Math.Clamp(way.X / way.Z, -STEEPEST, STEEPEST) : 0;

    /// <summary>Two of whom one would hide the other stand beside each other, as the camera sees them.</summary>
    static void StandBeside(ref Body one, ref Body other)
    {
        var (slant, way) = ((one.Slant + other.Slant) / 2, other.Coming - one.Coming);
        var apart = way.X - slant * way.Z;
        var side = SideOf(one, other, apart, slant);
        var hidden = Math.Clamp((CLEAR - MathF.Abs(way.Y + way.Z * DEPTH_RISE)) / (CLEAR - HIDDEN), 0, 1);
        var together = Math.Clamp((PASSING - MathF.Abs(one.View.Pace.X - other.View.Pace.X)) / (PASSING - TOGETHER), 0, 1);
        var width = one.View.NeedsArmsRoom || other.View.NeedsArmsRoom ? ARMS_WIDTH : SIDE_BY_SIDE;
        var missing = GIVING * (width * hidden * together - side * (apart + other.Aside - one.Aside)) / (one.Yielding + other.Yielding);
        if (missing <= 0)
            return;
        one.Aside = Math.Clamp(one.Aside - side * missing * one.Yielding, -one.Farthest, one.Farthest);
        other.Aside = Math.Clamp(other.Aside + side * missing * other.Yielding, -other.Farthest, other.Farthest);
    }

    /// <param name="apart">Metres across the picture from the first to the second in the match.</param>
    /// <returns>On which side of the first the second belongs: 1 for right, -1 for left.</returns>
    static int SideOf(in Body one, in Body other, float apart, float slant)
    {
        if (HasFlier(one, other))
        {
            if (MathF.Abs(apart) > FLIERS_SIDE)
                return MathF.Sign(apart);
        }
        else
        {
            // Whoever runs past the other goes on, instead of being held up on his side; past somebody who stands he sets off early.
            var (from, to) = (one.View.Pace.X, other.View.Pace.X);
            var soon = Math.Min(MathF.Abs(from), MathF.Abs(to)) < STANDING ? apart + (to - from) * PASSING_LEAD : apart;
            if (MathF.Abs(apart) > OWN_SIDE || soon * (to - from) > RUNNING_ON)
                return MathF.Sign(soon);
        }
        var seen = other.Place - one.Place;
        var drawn = seen.X - slant * seen.Z;
        return MathF.Sign(MathF.Abs(drawn) > SAME ? drawn : other.Rank - one.Rank);
    }

    /// <summary>Two who would run into each other step aside in time.</summary>
    static void GoRound(ref Body one, ref Body other)
    {
        var (apart, closing) = (Flat(other.Place - one.Place), Flat(one.Velocity - other.Velocity));
        var pace = closing.Length();
        var time = Vector2.Dot(apart, closing) / Math.Max(pace * pace, 0.01f);
        if (pace < CLOSING || time is <= 0 or > FORESIGHT || HasFlier(one, other))
            return;
        var miss = apart - closing * time;
        var distance = miss.Length();
        if (distance < WIDTH)
            Part(ref one, ref other, distance > SAME ? miss / distance : new Vector2(-closing.Y, closing.X) / pace, Math.Min((WIDTH - distance) / Math.Max(time, SOONEST), STEP_ASIDE));
    }

    static bool HasFlier(in Body one, in Body other) => one.View.IsOnWayToRing || other.View.IsOnWayToRing;

    void MeasureGap(ref Body one, ref Body other)
    {
        var apart = Flat(other.Place - one.Place);
        var distance = apart.Length();
        var way = distance > SAME ? apart / distance : (other.Rank < one.Rank ? -Vector2.UnitX : Vector2.UnitX);
        // Legs and lying bodies need more room than that.
        var gap = Math.Min(distance - WIDTH, -one.View.Bulk.Missing(other.View.Bulk, default, Vector3.Normalize(OnFloor(way))));
        gaps[one.View.player.index, other.View.player.index] = new(way, Math.Max(gap / BRAKING_TIME, -PARTING));
    }

    /// <summary>Two who are close come no nearer.</summary>
    void KeepOut(ref Body one, ref Body other)
    {
        var (way, allowed) = gaps[one.View.player.index, other.View.player.index];
        var closing = Vector2.Dot(Flat(one.Velocity - other.Velocity), way);
        if (closing > allowed)
            Part(ref one, ref other, way, closing - allowed);
    }

    /// <param name="way">The direction from the first to the second.</param>
    /// <param name="pace">Metres a second at which they part in addition.</param>
    static void Part(ref Body one, ref Body other, Vector2 way, float pace)
    {
        var change = OnFloor(way) * pace / (one.Yielding + other.Yielding);
        one.Velocity -= change * one.Yielding;
        other.Velocity += change * other.Yielding;
    }

    /// <summary>Stretches depth, so that two players need the same distance in all directions.</summary>
    static Vector2 Flat(Vector3 way) => new(way.X, way.Z * (WIDTH / THICKNESS));

    static Vector3 OnFloor(Vector2 way) => new(way.X, 0, way.Y * (THICKNESS / WIDTH));
}
