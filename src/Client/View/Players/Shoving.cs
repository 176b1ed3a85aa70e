namespace Courtlark.Client;

/// <summary>
/// Bodies that would get into each other push each other away: on the floor, in the air and on the way down. <see cref="ElbowRoom"/>
/// looks ahead and at the picture; this is for what still meets, as it is posed.
/// </summary>
sealed class Shoving : Crowd<Shoving.Body>
{
    /// <summary>Seconds by which they look ahead.</summary>
    const float LEAD = 0.2f;

    /// <summary>At how many moments of it they are looked at, the first and the last included: who runs is through a body sooner.</summary>
    const int LOOKS = 3;

    /// <summary>Metres a second: up to the first they stay on their sides, from the second on they only pass each other.</summary>
    const float TOGETHER = 1.5f, PASSING = 4;

    /// <summary>Metres in which neither is on any side yet.</summary>
    const float SAME = 0.03f;

    /// <summary>What depth counts between two of whom one lies: they part rather across the picture.</summary>
    const float LYING_DEPTH = 0.35f;

    /// <summary>How often all pairs are looked at.</summary>
    const int ROUNDS = 6;

    /// <summary>Metres that may be missing.</summary>
    const float ENOUGH = 0.005f;

    /// <summary>Metres along the floor in which two meet who jump or fall, and how far apart they are then across the picture.</summary>
    public const float DUEL_RADIUS = 1.2f, DUEL_WIDTH = 0.75f;

    /// <summary>The same beside whoever flies to the ring, for one who won't get the ball: the camera comes near.</summary>
    const float BEATEN_WIDTH = 1.05f;

    /// <summary>Metres by which one has got past the other in the match: then he goes past him in the picture, too, behind his back or before his chest.</summary>
    const float PAST = 1;

    /// <summary>Made once, for a frame allocates nothing.</summary>
    readonly Pair meet, part;

    readonly Meeting[,] meetings = new Meeting[MOST, MOST];

    /// <summary>How two stand to each other.</summary>
    struct Meeting
    {
        /// <summary>On which side of one the other stays while they jump or fall together: 1 to the right, 0 for no duel.</summary>
        public int Side;

        /// <summary>On the floor, from one to the other.</summary>
        public Vector3 Way;

        /// <summary>Metres that they have to part along it.</summary>
        public float Missing;
    }

    internal struct Body
    {
        public PlayerView View;
        public float Freedom;
        public Vector3 Pace;

        /// <summary>From his place to where he has been pushed, and what of that stays: who jumps, falls or lies hardly comes back by himself.</summary>
        public Vector3 Before, Kept;

        /// <summary>By how much more he has to give way.</summary>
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

    /// <returns>They are in each other.</returns>
    bool Meet(ref Body one, ref Body other)
    {
        ref var meeting = ref MeetingOf(one, other);
        meeting.Side = TakeSides(one, other, meeting.Side);
        if (one.Freedom + other.Freedom <= 0)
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

    /// <summary>Whoever jumps or falls stays on the side from which he came, so that nobody is seen to go through another.</summary>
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

    /// <returns>Somebody has to give way.</returns>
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

    /// <summary>From one to the other, on the floor. Who passes goes round him, not back.</summary>
    static Vector3 Way(in Body one, in Body other)
    {
        var apart = (other.View.Bulk.Middle - one.View.Bulk.Middle) with { Y = 0 };
        // Whoever lies before or behind somebody still seems to lie under him.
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
