using Courtlark.Content.Portable;

namespace Courtlark.Content.Shots;

/// <summary>The flights from one part of the court. Parts are cut by distance and direction, as the match does it.</summary>
sealed record Sector(int Index, Vec Place, IReadOnlyList<Flight> Flights);

/// <summary>
/// The flights of the whole court. Balls are thrown at the ring with small errors until every sector has flights of every
/// outcome, for jump shots and for layups.
/// </summary>
sealed class ShotSet
{
    public static readonly double[] Distances = [2, 3.5, 5, 6.75, 8.5];
    public static readonly double[] Angles = [30, 60, 90, 120, 150];

    /// <summary>Heights of the highest point that separate low, middle and high misses, in metres.</summary>
    public const double LowTop = 4.1;
    public const double MiddleTop = 4.5;
    public const double HighestTop = 5.3;

    /// <summary>Where the flights of a ring start, one for each distance range.</summary>
    static readonly double[] startDistances = [1.2, 2.75, 4.25, 5.9, 7.6, 9.3];

    static readonly (Outcome Outcome, int Count)[] wantedFlights =
    [
        (Outcome.Clean, 3),
        (Outcome.OffTheRimAndIn, 2),
        (Outcome.BouncesIn, 2),
        (Outcome.RollsIn, 1),
        (Outcome.HighMiss, 3),
        (Outcome.MiddleMiss, 3),
        (Outcome.LowMiss, 3),
    ];

    const int MOST_TRIES = 200_000;

    /// <summary>A shot from under the basket goes around the ring on its way up.</summary>
    const double DETOUR_FROM_UNDER = 0.2;

    const double SHORTEST_PIECE = 0.07;
    const int MOST_TOUCHES = 4;

    /// <summary>How high a ball jumps off the rim at most.</summary>
    const double HIGHEST_BOUNCE = 0.8;

    /// <summary>What the net leaves of the speed.</summary>
    const double NET_ALONG = 0.1;
    const double NET_DOWN = 0.4;

    readonly Court court;
    readonly Physics physics;
    readonly Dice dice = new(2024);

    public IReadOnlyList<Sector> Sectors { get; }

    ShotSet(Court court)
    {
        this.court = court;
        physics = new(court);
        Sectors = [.. Enumerable.Range(0, startDistances.Length * (Angles.Length + 1)).Select(MakeSector)];
    }

    public static ShotSet Make(Court court) => new(court);

    Sector MakeSector(int index)
    {
        var ring = index / (Angles.Length + 1);
        var range = index % (Angles.Length + 1);
        var angle = ((range == 0 ? 0 : Angles[range - 1]) + (range == Angles.Length ? 180 : Angles[range])) / 2;
        var (sin, cos) = Scalar.SinCos(angle * Math.PI / 180);
        var place = court.Basket - new Vec(cos, 0, sin) * startDistances[ring];
        var flights = Enum.GetValues<ShotKind>().SelectMany(kind =>
            wantedFlights.SelectMany(wanted => Enumerable.Range(0, wanted.Count).Select(_ => Throw(index, place, ring == 0, kind, wanted.Outcome))));
        return new(index, place, [.. flights]);
    }

    Flight Throw(int sector, Vec place, bool fromUnder, ShotKind kind, Outcome outcome)
    {
        for (var i = 0; i < MOST_TRIES; i++)
            if (TryThrow(place, fromUnder, kind, outcome) is { } flight)
                return flight;
        throw new InvalidOperationException($"Sector {sector}: no {kind} that is a {outcome} in {MOST_TRIES} tries.");
    }

    Flight? TryThrow(Vec place, bool fromUnder, ShotKind kind, Outcome outcome)
    {
        var start = place + new Vec(0, kind == ShotKind.Shoot ? 2.55 : 2.75, 0);
        var distance = (court.Basket - place).Length;
        var top = outcome switch
        {
            Outcome.HighMiss => dice.Between(MiddleTop + 0.02, HighestTop),
            Outcome.MiddleMiss => dice.Between(LowTop + 0.02, MiddleTop - 0.02),
            Outcome.LowMiss => dice.Between(3.7, LowTop - 0.02),
            _ => Court.RimHeight + dice.Between(0.6, 0.85) + distance * (kind == ShotKind.Shoot ? 0.17 : 0.15),
        };
        var rolls = outcome == Outcome.RollsIn;
        var aim = rolls ? RollStart() : Aim(outcome);
        var rise = Math.Sqrt(2 * (top - start.Y) / -Physics.Gravity.Y);
        var time = rise + Math.Sqrt(2 * (top - aim.Y) / -Physics.Gravity.Y);
        var pull = fromUnder ? (court.Basket - place).Unit * (8 * DETOUR_FROM_UNDER / (time * time)) : default;
        var first = new Arc(start, aim, Physics.Gravity + pull, time);
        return rolls ? RollIn(kind, first) : Bounce(kind, outcome, first);
    }

    /// <summary>A point at the height of the rim, the further from its middle the worse the shot is meant to be.</summary>
    Vec Aim(Outcome outcome)
    {
        var error = outcome switch
        {
            Outcome.Clean => 0.06,
            < Outcome.HighMiss => 0.3,
            _ => 0.36,
        };
        return court.Rim + InDisc() * error;
    }

    Vec InDisc()
    {
        while (true)
        {
            var point = new Vec(dice.Between(-1, 1), 0, dice.Between(-1, 1));
            if (point.Length is > 0.01 and <= 1)
                return point;
        }
    }

    Flight? Bounce(ShotKind kind, Outcome outcome, Arc first)
    {
        var pieces = new List<Piece>();
        var position = first.Start;
        var velocity = first.Velocity;
        var acceleration = first.Acceleration;
        while (true)
        {
            var (end, time) = physics.Follow(position, velocity, acceleration);
            if (end == Physics.End.Forbidden || end is Physics.End.Rim or Physics.End.Board && pieces.Count == MOST_TOUCHES)
                return null;
            if (end == Physics.End.Past)
                return outcome >= Outcome.HighMiss && pieces.Count > 0 && StaysInCourt(position, velocity) ? new(kind, outcome, pieces, velocity) : null;

            time = Piece.Round(time);
            if (time < SHORTEST_PIECE)
                return null;
            var to = position + velocity * time + acceleration * (time * time / 2);
            pieces.Add(new Arc(position, to, acceleration, time));
            velocity += acceleration * time;
            position = to;
            acceleration = Physics.Gravity;
            if (end == Physics.End.Through)
                return outcome == (pieces.Count == 1 ? Outcome.Clean : Outcome.BouncesIn) ? new(kind, outcome, pieces, InNet(velocity)) : null;
            velocity = physics.Reflect(end, position, velocity, dice.Between(0.3, 0.6), dice.Between(0.6, 0.95));
            if (outcome == Outcome.OffTheRimAndIn)
                return end == Physics.End.Rim && DropsIn(position, InNet(velocity)) ? new(kind, outcome, pieces, InNet(velocity)) : null;
            if (velocity.Y > 0 && velocity.Y * velocity.Y > HIGHEST_BOUNCE * 2 * -Physics.Gravity.Y)
                return null;
        }
    }

    static Vec InNet(Vec velocity) => new(velocity.X * NET_ALONG, -Math.Abs(velocity.Y) * NET_DOWN, velocity.Z * NET_ALONG);

    bool DropsIn(Vec position, Vec velocity) => physics.Follow(position, velocity, Physics.Gravity).End == Physics.End.Through;

    /// <summary>The ball comes down well inside the lines, and not too far for a rebound.</summary>
    bool StaysInCourt(Vec position, Vec velocity)
    {
        var fall = -Physics.Gravity.Y;
        var time = (velocity.Y + Math.Sqrt(velocity.Y * velocity.Y + 2 * fall * (position.Y - Court.BallRadius))) / fall;
        var landing = position + velocity * time;
        return landing.Z < court.Basket.Z + 0.6 && (landing - court.Basket).Flat.Length is > 0.8 and < 4.5;
    }

    Vec RollStart() => court.Rim + InDisc().Unit * Roll.Radius + new Vec(0, 0.104, 0);

    /// <summary>Only a ball that comes in along the rim starts to roll.</summary>
    Flight? RollIn(ShotKind kind, Arc first)
    {
        first = first with { Time = Piece.Round(first.Time) };
        var (_, time) = physics.Follow(first.Start, first.Velocity, first.Acceleration);
        if (time < first.Time - 0.03)
            return null;
        var center = new Vec(court.Rim.X, first.End.Y - Roll.Lift, court.Rim.Z);
        var arm = (first.End - center).Flat;
        var along = arm.Turn(Math.PI / 2).Unit.Dot(first.EndVelocity.Flat.Unit);
        if (Math.Abs(along) < 0.8)
            return null;
        var speed = dice.Between(1.3, 1.8);
        var turns = dice.Between(0.8, 1.4);
        var roll = new Roll(first.End, center, speed, Math.Sign(along), true, Piece.Round(turns * 2 * Math.PI * Roll.Radius / (0.75 * speed)));
        return new(kind, Outcome.RollsIn, [first, roll], new(0, -1.2, 0));
    }
}
