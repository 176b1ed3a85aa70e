using System.Numerics;

namespace Courtlark.Content.Portable;

/// <summary>
/// Vector functions with a fixed order of roundings. Those of <see cref="Vector3"/> fuse or reorder their steps as the processor
/// allows; only its operators, which work on each component alone, are the same everywhere.
/// </summary>
static class Vectors
{
    public static float Dot(Vector3 a, Vector3 b) => a.X * b.X + a.Y * b.Y + a.Z * b.Z;
    public static Vector3 Cross(Vector3 a, Vector3 b) => new(a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X);
    public static float Magnitude(this Vector3 v) => MathF.Sqrt(Dot(v, v));
    public static float Distance(Vector3 a, Vector3 b) => (a - b).Magnitude();
    public static Vector3 Normalize(Vector3 v) => v / v.Magnitude();
    public static Vector3 Lerp(Vector3 from, Vector3 to, float share) => from * (1 - share) + to * share;

    public static Vector3 Transform(Vector3 v, Rotation by)
    {
        var twice = 2 * Cross(by.Axis, v);
        return v + by.W * twice + Cross(by.Axis, twice);
    }
}
