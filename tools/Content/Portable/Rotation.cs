using System.Numerics;

namespace Courtlark.Content.Portable;

/// <summary>A <see cref="Quaternion"/> whose arithmetic gives the same bits on every machine.</summary>
/// <param name="Axis">As long as the sine of half the angle.</param>
readonly record struct Rotation(Vector3 Axis, float W)
{
    public static Rotation Identity => new(Vector3.Zero, 1);

    public static implicit operator Quaternion(Rotation r) => new(r.Axis, r.W);

    public static Rotation operator -(Rotation r) => new(-r.Axis, -r.W);

    /// <summary>First b, then a.</summary>
    public static Rotation operator *(Rotation a, Rotation b) =>
        new(a.W * b.Axis + b.W * a.Axis + Vectors.Cross(a.Axis, b.Axis), a.W * b.W - Vectors.Dot(a.Axis, b.Axis));

    public static Rotation Conjugate(Rotation r) => new(-r.Axis, r.W);

    public static float Dot(Rotation a, Rotation b) => Vectors.Dot(a.Axis, b.Axis) + a.W * b.W;

    public static Rotation Normalize(Rotation r)
    {
        var length = MathF.Sqrt(Dot(r, r));
        return new(r.Axis / length, r.W / length);
    }

    /// <param name="axis">Of length 1.</param>
    /// <param name="angle">Radians.</param>
    public static Rotation Around(Vector3 axis, float angle)
    {
        var (sin, cos) = Scalar.SinCos(angle / 2);
        return new(axis * (float)sin, (float)cos);
    }

    /// <summary>Turns the axes X, Y and Z into these, which are of length 1 and at right angles.</summary>
    public static Rotation FromAxes(Vector3 x, Vector3 y, Vector3 z) => Normalize(
        // Each form is a multiple of one component; the one of a large component loses no digits.
        x.X + y.Y + z.Z > 0 ? new(new(y.Z - z.Y, z.X - x.Z, x.Y - y.X), 1 + x.X + y.Y + z.Z)
        : x.X >= y.Y && x.X >= z.Z ? new(new(1 + x.X - y.Y - z.Z, x.Y + y.X, x.Z + z.X), y.Z - z.Y)
        : y.Y > z.Z ? new(new(x.Y + y.X, 1 + y.Y - x.X - z.Z, y.Z + z.Y), z.X - x.Z)
        : new(new(x.Z + z.X, y.Z + z.Y, 1 + z.Z - x.X - y.Y), x.Y - y.X));

    /// <summary>The short way, at an even pace.</summary>
    public static Rotation Slerp(Rotation from, Rotation to, float share)
    {
        var cos = Dot(from, to);
        if (cos < 0)
            (to, cos) = (-to, -cos);
        float a = 1 - share, b = share;
        if (cos < 1 - 1e-6f)
        {
            float angle = Scalar.Acos(cos), sin = Scalar.Sin(angle);
            (a, b) = (Scalar.Sin(a * angle) / sin, Scalar.Sin(b * angle) / sin);
        }
        return new(from.Axis * a + to.Axis * b, from.W * a + to.W * b);
    }
}
