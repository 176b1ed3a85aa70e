namespace Courtlark.Content.Shots;

/// <summary>A part of a flight between two touches. Lasts a whole number of the match's smallest units of time.</summary>
abstract record Piece(double Time)
{
    public const int UnitsPerSecond = 1024;

    public abstract Vec At(double time);

    public static double Round(double value) => Math.Round(value * UnitsPerSecond) / UnitsPerSecond;
}

/// <summary>An arc between two points. Its acceleration is gravity, and for shots from under the basket a pull towards it as well.</summary>
sealed record Arc(Vec Start, Vec End, Vec Acceleration, double Time) : Piece(Time)
{
    public Vec Velocity => (End - Start) / Time - Acceleration * (Time / 2);
    public Vec EndVelocity => Velocity + Acceleration * Time;

    public double Top
    {
        get
        {
            var rise = -Velocity.Y / Acceleration.Y;
            return rise > 0 && rise < Time ? At(rise).Y : Math.Max(Start.Y, End.Y);
        }
    }

    public override Vec At(double time) => Start + Velocity * time + Acceleration * (time * time / 2);
}

/// <summary>The ball rolls on the inner edge of the rim, slower and slower; when it falls in, it spirals down through the ring.</summary>
sealed record Roll(Vec Start, Vec Center, double Speed, int Sense, bool FallsIn, double Time) : Piece(Time)
{
    /// <summary>How far above its centre the ball rolls; the match's own measure.</summary>
    public const double Lift = Court.BallRadius * 2 / 3;

    public const double Radius = 0.172;

    const double INNERMOST_SHARE = 0.06 / Court.RimRadius;

    public override Vec At(double time)
    {
        var way = Speed * (time - time * time / (4 * Time));
        var share = time / Time;
        var arm = (Start - Center).Flat.Turn(Sense * way / Radius);
        var height = Lift;
        if (FallsIn)
        {
            arm *= 1 - (1 - INNERMOST_SHARE) * share;
            height -= Lift * 1.5 * share * share * share;
        }
        return Center + arm + new Vec(0, height, 0);
    }
}
