/*
 * Builds, combines and applies rotations with whole-number arithmetic, w being the scalar part.
 * Euler, AngleAxis and LookRotation make a rotation, the products chain it or turn a vector by it,
 * and pitch, yaw and roll read angles back. Turning a vector and reading angles rely on a length
 * of about 1. Of the ways to make or chain a rotation, only AngleAxis normalizes its result, so
 * callers who chain many products need normalized to keep rounding from piling up.
 */
namespace IM;

/// <summary>A rotation.</summary>
public struct Quaternion(Number x, Number y, Number z, Number w) : IEquatable<Quaternion>
{
    public static readonly Quaternion identity = new(0, 0, 0, 1);

    public Number x = x;
    public Number y = y;
    public Number z = z;
    public Number w = w;

    /// <summary>With 20 fraction bits.</summary>
    public readonly long sqrMagnitude => Square(x) + Square(y) + Square(z) + Square(w);

    public readonly Quaternion normalized
    {
        get
        {
            var square = sqrMagnitude;
            // All zeros, which default and a Parse without four elements give, have no direction
            // to keep; identity avoids the division by zero.
            return square < 1 ? identity : new(Share(x, square), Share(y, square), Share(z, square), Share(w, square));
        }
    }

    static long Square(Number a) => (long)a.raw * a.raw;

    /// <summary>
    /// Takes the root of part² / square, whose 20 fraction bits become 10. The root loses the sign,
    /// so it is put back. For (3, 0, 0, 4) the raw parts become 614 and 819, about 0.6 and 0.8. The
    /// shift needs raw parts below about 2^21 to fit a long.
    /// </summary>
    static Number Share(Number part, long square) =>
        new(Math.Sign(part.raw) * Math.Sqrt(Math.RndDiv(Square(part) << 20, square)));

    public static Quaternion operator *(Quaternion a, Number scale) => new(a.x * scale, a.y * scale, a.z * scale, a.w * scale);

    /// <summary>The rotation of b, then that of a.</summary>
    public static Quaternion operator *(Quaternion a, Quaternion b)
    {
        // Longs keep the 20 fraction bits of each product, so that a part is rounded once, after
        // its sum. Swapping a and b changes the result.
        long ax = a.x.raw, ay = a.y.raw, az = a.z.raw, aw = a.w.raw;
        long bx = b.x.raw, by = b.y.raw, bz = b.z.raw, bw = b.w.raw;
        return Shifted(10,
            aw * bx + ax * bw + ay * bz - az * by,
            aw * by + ay * bw + az * bx - ax * bz,
            aw * bz + az * bw + ax * by - ay * bx,
            aw * bw - ax * bx - ay * by - az * bz);
    }

    /// <summary>
    /// Computes v + 2 (w (axis × v) + axis × (axis × v)), which spares the two full products of q v
    /// q⁻¹ but holds only for a q of length 1.
    /// </summary>
    public static Vector3 operator *(Quaternion q, Vector3 v)
    {
        var axis = new Vector3(q.x, q.y, q.z);
        var a = Vector3.Cross(axis, v);
        var b = Vector3.Cross(axis, a);
        return v + (a * q.w + b) * Number.two;
    }

    /// <summary>
    /// The shift rounds toward minus infinity, so a sum of -1 becomes raw -1, not 0.
    /// </summary>
    static Quaternion Shifted(int bits, long x, long y, long z, long w) =>
        new(new((int)(x >> bits)), new((int)(y >> bits)), new((int)(z >> bits)), new((int)(w >> bits)));

    /// <summary>
    /// Compares parts exactly: q and its negation turn a vector alike, yet count as different.
    /// </summary>
    public static bool operator ==(Quaternion a, Quaternion b) => a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w;
    public static bool operator !=(Quaternion a, Quaternion b) => !(a == b);

    public readonly bool Equals(Quaternion other) => this == other;
    public override readonly bool Equals(object? obj) => obj is Quaternion other && this == other;
    public override readonly int GetHashCode() => x.raw ^ y.raw ^ z.raw ^ w.raw;

    /// <summary>From angles in degrees: about z first, then x, then y.</summary>
    public static Quaternion Euler(Number x, Number y, Number z)
    {
        var (sx, cx) = HalfAngle(x);
        var (sy, cy) = HalfAngle(y);
        var (sz, cz) = HalfAngle(z);
        // Three factors of 10 fraction bits make 30, hence the shift by 20. Euler(0, 0, 90) has a
        // half-angle sine and cosine of raw 724, giving raw (0, 0, 724, 724).
        return Shifted(20,
            cy * sx * cz + cx * sy * sz,
            cz * cx * sy - cy * sx * sz,
            cy * cx * sz - sx * cz * sy,
            sx * sy * sz + cy * cz * cx);
    }

    static (long Sine, long Cosine) HalfAngle(Number degrees)
    {
        var half = new Number(Math.Deg2Rad(degrees).raw >> 1);
        return (Math.Sin(half).raw, Math.Cos(half).raw);
    }

    /// <summary>Degrees about an axis of length 1.</summary>
    public static Quaternion AngleAxis(Number angle, Vector3 axis)
    {
        // This division rounds an odd raw angle up, where the shift in HalfAngle rounds it down:
        // 1609 gives 805 here and 804 there. Merging the two would change results.
        var half = Math.Deg2Rad(angle) / Number.two;
        var sine = Math.Sin(half);
        return new Quaternion(axis.x * sine, axis.y * sine, axis.z * sine, Math.Cos(half)).normalized;
    }

    public static Quaternion LookRotation(Vector3 forward) => LookRotation(forward, Vector3.up);

    public static Quaternion LookRotation(Vector3 forward, Vector3 up)
    {
        // r, u and f are where the x, y and z axes end up, the columns of the rotation's matrix.
        var f = forward.normalized;
        var r = Vector3.Cross(up, f).normalized;
        var u = Vector3.Cross(f, r);
        var half = Number.half;

        // The root is taken of the largest sum, where it is most exact.
        if (r.x + u.y + f.z > Number.zero)
        {
            // Here n is 2w and g is 1 / (4w). Math.Sqrt moves in steps of 1/32, so the result may
            // be slightly off length 1.
            var n = Math.Sqrt(r.x + u.y + f.z + Number.one);
            var g = half / n;
            return new((u.z - f.y) * g, (f.x - r.z) * g, (r.y - u.x) * g, n * half);
        }
        // With a sum of zero or less w may be near zero, so the largest of r.x, u.y and f.z
        // decides which part is found from the root.
        if (r.x >= u.y && r.x >= f.z)
        {
            var n = Math.Sqrt(Number.one + r.x - u.y - f.z);
            var g = half / n;
            return new(half * n, (r.y + u.x) * g, (r.z + f.x) * g, (u.z - f.y) * g);
        }
        if (u.y > f.z)
        {
            // Looking along (0, 0, -1) with the default up comes here: n is 2 and the result (0,
            // 1, 0, 0), a half turn about y.
            var n = Math.Sqrt(Number.one + u.y - r.x - f.z);
            var g = half / n;
            return new((u.x + r.y) * g, half * n, (f.y + u.z) * g, (f.x - r.z) * g);
        }
        else
        {
            var n = Math.Sqrt(Number.one + f.z - r.x - u.y);
            var g = half / n;
            return new((f.x + r.z) * g, (f.y + u.z) * g, half * n, (r.y - u.x) * g);
        }
    }

    /// <summary>Degrees from 0 to 360, like <see cref="yaw"/> and <see cref="roll"/>.</summary>
    public readonly Number pitch =>
        FullDegrees(Math.Atan2(Twice(y, z, x, w), new(Raw(z, z) + Raw(w, w) - Raw(y, y) - Raw(x, x))));

    /// <summary>
    /// Asin needs a true sine, so the 20 fraction bits are cut to 10, and the clamp catches
    /// rounding past 1. The answer lies within a quarter turn of zero: a half turn about y reads as
    /// yaw 0 with pitch and roll 180.
    /// </summary>
    public readonly Number yaw =>
        FullDegrees(Math.Asin(Math.Clamp(new(2 * (Raw(y, w) - Raw(x, z)) >> 10), Number.minus_one, Number.one)));

    public readonly Number roll =>
        FullDegrees(Math.Atan2(Twice(x, y, z, w), new(Raw(x, x) + Raw(w, w) - Raw(y, y) - Raw(z, z))));

    /// <summary>
    /// The angles of turns about x, then y, then z, a different order from Euler's.
    /// </summary>
    public readonly Vector3 eulerAngles => new(pitch, yaw, roll);

    static int Raw(Number a, Number b) => a.raw * b.raw;

    /// <summary>
    /// Keeps 20 fraction bits in a Number; Atan2 uses the ratio of two such values, so the scale
    /// cancels out.
    /// </summary>
    static Number Twice(Number a, Number b, Number c, Number d) => new(2 * (Raw(a, b) + Raw(c, d)));

    static Number FullDegrees(Number radians) => Math.Rad2Deg(radians < Number.zero ? radians + Math.TWO_PI : radians);

    public override readonly string ToString() => $"({x}, {y}, {z}, {w})";

    /// <summary>Reads "(0, 0, 0, 1)" or "0 0 0 1".</summary>
    public static Quaternion Parse(string text) =>
        Vector3.ParseElements(text, 4) is [var x, var y, var z, var w] ? new(x, y, z, w) : default;
}
