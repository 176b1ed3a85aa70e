using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Rotations and angles, in degrees, the shorter way round.</summary>
public static class Turn
{
    const float DEGREES = 180 / MathF.PI;

    /// <summary>First about z, then about x, then about y.</summary>
    public static Quaternion By(float x, float y, float z) => Quaternion.CreateFromYawPitchRoll(y / DEGREES, x / DEGREES, z / DEGREES);

    public static Quaternion About(Vector3 axis, float degrees) =>
        axis == Vector3.Zero ? Quaternion.Identity : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees / DEGREES);

    /// <summary>Turns z to the given direction and keeps y as near to up as possible.</summary>
    public static Quaternion Look(Vector3 forward, Vector3? up = null)
    {
        if (forward.LengthSquared() < 1e-12f)
            return Quaternion.Identity;
        var z = Vector3.Normalize(forward);
        var x = Vector3.Cross(up ?? Vector3.UnitY, z);
        if (x.LengthSquared() < 1e-12f)
            x = Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? -MathF.CopySign(1, z.Y) * Vector3.UnitZ : Vector3.UnitY, z);
        x = Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(new(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1));
    }

    /// <summary>The shortest way from one direction to another.</summary>
    public static Quaternion Between(Vector3 from, Vector3 to)
    {
        (from, to) = (Vector3.Normalize(from), Vector3.Normalize(to));
        return Quaternion.Normalize(new(Vector3.Cross(from, to), 1 + Vector3.Dot(from, to)));
    }

    public static Quaternion Towards(Quaternion from, Quaternion to, float most)
    {
        var way = Quaternion.Conjugate(from) * to;
        var angle = 2 * MathF.Atan2(new Vector3(way.X, way.Y, way.Z).Length(), MathF.Abs(way.W)) * DEGREES;
        return angle <= most || angle == 0 ? to : Quaternion.Slerp(from, to, most / angle);
    }

    public static float Towards(float from, float to, float most)
    {
        var way = Way(from, to);
        return MathF.Abs(way) <= most ? to : from + MathF.CopySign(most, way);
    }

    public static float Angle(Vector3 a, Vector3 b) => MathF.Atan2(Vector3.Cross(a, b).Length(), Vector3.Dot(a, b)) * DEGREES;

    public static float Damp(float from, float to, ref float speed, float time) => Move.Damp(from, from + Way(from, to), ref speed, time);

    /// <summary>The angles of <see cref="By"/> that make this rotation, each from 0 to 360.</summary>
    internal static Vector3 Angles(Quaternion rotation)
    {
        var turned = Matrix4x4.CreateFromQuaternion(rotation);
        var level = MathF.Sqrt(turned.M31 * turned.M31 + turned.M33 * turned.M33);
        var x = MathF.Atan2(-turned.M32, level);
        // Looking straight up or down, turns about y and z are the same: all of it goes to y.
        var (y, z) = level < 0.0001f
            ? (MathF.Atan2(-turned.M13, turned.M11), 0)
            : (MathF.Atan2(turned.M31, turned.M33), MathF.Atan2(turned.M12, turned.M22));
        return new(Positive(x * DEGREES), Positive(y * DEGREES), Positive(z * DEGREES));
    }

    static float Positive(float degrees) => MathF.Abs(degrees) < 1e-4f ? 0 : degrees < 0 ? degrees + 360 : degrees;

    static float Way(float from, float to) => MathF.IEEERemainder(to - from, 360);
}
