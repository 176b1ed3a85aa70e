using Courtlark.Content.Portable;

namespace Courtlark.Content.Shots;

/// <summary>
/// A point or a velocity, y up. Shots are made with sums, products, quotients and square roots only: these give the same
/// bits on every machine, so that every build makes the same files.
/// </summary>
readonly record struct Vec(double X, double Y, double Z)
{
    public double Length => Math.Sqrt(Dot(this));
    public Vec Flat => new(X, 0, Z);
    public Vec Unit => this / Length;

    public double Dot(Vec other) => X * other.X + Y * other.Y + Z * other.Z;

    public static Vec operator +(Vec a, Vec b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);
    public static Vec operator -(Vec a, Vec b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);
    public static Vec operator *(Vec a, double f) => new(a.X * f, a.Y * f, a.Z * f);
    public static Vec operator /(Vec a, double f) => new(a.X / f, a.Y / f, a.Z / f);

    /// <summary>Turned about the vertical axis, in radians, the way the ball rolls around the rim.</summary>
    public Vec Turn(double angle)
    {
        var (sin, cos) = Scalar.SinCos(angle);
        return new(cos * X + sin * Z, Y, cos * Z - sin * X);
    }
}
