namespace Courtlark.Client;

/// <summary>
/// Pushes apart bodies that would intersect, on the floor and in the air. <see cref="ElbowRoom"/> plans ahead by the picture; this handles
/// posed bodies that still collide.
/// </summary>
sealed class Shoving : Crowd<Shoving.Body>
{
    /// <summary>Seconds of look-ahead.</summary>
    const float LEAD = 0.2f;

    /// <summary>Samples within the look-ahead, both ends included, since a runner may be right through a body by its end.</summary>
    const int LOOKS = 3;

    /// <summary>Metres a second of relative speed: below the first, two players are pushed straight apart; above the second, only sideways, past each other.</summary>
    const float TOGETHER = 1.5f, PASSING = 4;

    /// <summary>Metres below which two players count as being in the same place.</summary>
    const float SAME = 0.03f;

    /// <summary>Weight of depth if one of the two lies: they part mainly across the picture.</summary>
    const float LYING_DEPTH = 0.35f;

    /// <summary>Most passes over all pairs in a frame.</summary>
    const int ROUNDS = 6;

    /// <summary>Metres of overlap that are ignored.</summary>
    const float ENOUGH = 0.005f;

    /// <summary>Metres along the floor within which two players who jump or fall are in a duel, and metres kept between them across the picture.</summary>
    public const float DUEL_RADIUS = 1.2f, DUEL_WIDTH = 0.75f;

    /// <summary>Metres kept between a player flying to the ring and a defender who won't block him, as the camera comes close.</summary>
    const float BEATEN_WIDTH = 1.05f;

    /// <summary>Metres by which one has to pass the other in the match before he does so in the picture, too.</summary>
    const float PAST = 1;

    /// <summary>Created once, so that frames don't allocate.</summary>
    readonly Pair meet, part;

    readonly Meeting[,] meetings = new Meeting[MOST, MOST];

    /// <summary>How two players stand relative to each other.</summary>
    struct Meeting
    {
        /// <summary>On which side of the first player the second stays while both jump or fall: 1 for right, -1 for left, 0 for no duel.</summary>
        public int Side;

        /// <summary>The direction along the floor from the first player to the second.</summary>
        public Vector3 Way;

        /// <summary>Metres that they have to part in that direction.</summary>
        public float Missing;
    }

    internal struct Body
    {
        public PlayerView View;
        public float Freedom;
        public Vector3 Pace;

        /// <summary>How far he has been pushed from his place, and what remains of that: a player who jumps, falls or lies hardly comes back by himself.</summary>
        public Vector3 Before, Kept;

        /// <summary>How much farther he has to give way.</summary>
        public Vector3 Wanted;
    }

    public Shoving(MatchView view) : base(view) => (meet, part) = (Meet, Part);

    protected override Body Measure(PlayerView player) =>
        new()
        {
            View = player,
            Freedom = player.Push.Softness,
            Before = player.Push.Offset,
            Kept = player.Push.StaysAside ? player.Push.Offset : default,
            Pace = player.Pace with { Y = 0 },
        };

    public void Separate(float deltaTime)
    {
        var seen = Gather();
        foreach (ref var body in seen)
            body.View.Push.Opponents = default;
        ForPairs(seen, 1, meet);
        ForPairs(seen, ROUNDS, part);
        foreach (ref var body in seen)
            body.View.Push.GiveWay(body.Kept, body.Wanted, deltaTime);
    }

    /// <returns>Whether the two have to part.</returns>
    bool Meet(ref Body one, ref Body other)
    {
        ref var meeting = ref MeetingOf(one, other);
        meeting.Side = TakeSides(one, other, meeting.Side);
        if (one.Freedom + other.Freedom <= 0 || one.View.ReachesShotOf(other.View) || other.View.ReachesShotOf(one.View))
        {
            meeting.Missing = float.NegativeInfinity;
            return false;
        }
        var side = meeting.Side != 0 ? meeting.Side : Sidestep.SideOfFlier(one.View, other.View);
        var way = meeting.Way = side != 0 ? side * Vector3.UnitX : Way(one, other);
        var (moved, ahead) = (other.Kept - other.Before - one.Kept + one.Before, (other.Pace - one.Pace) * LEAD);
        var missing = float.NegativeInfinity;
        for (var look = 0; look < LOOKS; look++)
            missing = Math.Max(missing, one.View.Bulk.Missing(other.View.Bulk, moved + ahead * look / (LOOKS - 1), way));
        var apart = (other.View.Bulk.Middle + moved + ahead - one.View.Bulk.Middle) with { Y = 0 };
        if (meeting.Side != 0)
            missing = Math.Max(missing, (IsBeaten(one, other) || IsBeaten(other, one) ? BEATEN_WIDTH : DUEL_WIDTH) - Vector3.Dot(apart, way));
        else if (Math.Max(one.View.Push.RoomBelow, other.View.Push.RoomBelow) is > 0 and var room)
            missing = Math.Max(missing, Bulk.Missing(apart, way, room));
        meeting.Missing = missing;
        return missing > ENOUGH;
    }

    static bool IsBeaten(in Body one, in Body flier) => flier.View.IsOnWayToRing && !one.View.BlocksShot;

    ref Meeting MeetingOf(in Body one, in Body other) => ref meetings[one.View.player.index, other.View.player.index];

    /// <summary>A player who jumps or falls stays on the side he came from, so that nobody seems to pass through another.</summary>
    static int TakeSides(in Body one, in Body other, int side)
    {
        var apart = (other.View.Place - one.View.Place) with { Y = 0 };
        if (!one.View.Push.IsTumbling || !other.View.Push.IsTumbling || apart.Length() > DUEL_RADIUS)
            return 0;
        if (side == 0)
            side = other.View.Bulk.Middle.X - one.View.Bulk.Middle.X - (other.Pace.X - one.Pace.X) * LEAD < 0 ? -1 : 1;
        if (side * apart.X < -PAST)
            return 0;
        one.View.Push.Opponents |= side > 0 ? Push.Sides.Right : Push.Sides.Left;
        other.View.Push.Opponents |= side > 0 ? Push.Sides.Left : Push.Sides.Right;
        return side;
    }

    /// <returns>Whether the two had to part farther.</returns>
    bool Part(ref Body one, ref Body other)
    {
        ref var meeting = ref MeetingOf(one, other);
        var missing = meeting.Missing - Vector3.Dot(other.Wanted - one.Wanted, meeting.Way);
        if (missing <= ENOUGH)
            return false;
        var freedom = one.Freedom + other.Freedom;
        one.Wanted -= meeting.Way * missing * one.Freedom / freedom;
        other.Wanted += meeting.Way * missing * other.Freedom / freedom;
        return true;
    }

    /// <summary>The direction along the floor in which to part the two. Players passing each other are pushed sideways, not back.</summary>
    static Vector3 Way(in Body one, in Body other)
    {
        var apart = (other.View.Bulk.Middle - one.View.Bulk.Middle) with { Y = 0 };
        // A player lying in front of or behind another still seems to lie under him.
        if (one.View.Push.IsLying || other.View.Push.IsLying)
            apart.Z *= LYING_DEPTH;
        var passing = other.Pace - one.Pace;
        var pace = passing.Length();
        if (pace > TOGETHER)
        {
            var along = passing / pace;
            apart -= along * Vector3.Dot(apart, along) * Math.Min((pace - TOGETHER) / (PASSING - TOGETHER), 1);
        }
        if (apart.Length() > SAME)
            return Vector3.Normalize(apart);
        var side = one.View.player.index % 2 == 0 ? 1 : -1;
        return pace > TOGETHER ? side * Vector3.Normalize(new(passing.Z, 0, -passing.X)) : side * Vector3.UnitX;
    }
}
