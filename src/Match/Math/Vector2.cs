/*
 * Fixed-point arithmetic in two dimensions: a Number keeps 10 fraction bits in its raw integer, so
 * a product of two has 20. Lengths and angles start from the full product of _Dot, while Dot
 * shifts the extra bits off. The angle formula itself lives in Vector3, which serves both types.
 */
namespace IM;

/// <summary>A point or direction on the floor plane.</summary>
public struct Vector2(Number x, Number y) : IEquatable<Vector2>
{
    public static readonly Vector2 zero = new(0, 0);
    public static readonly Vector2 one = new(1, 1);
    public static readonly Vector2 up = new(0, 1);
    public static readonly Vector2 down = new(0, -1);
    public static readonly Vector2 left = new(-1, 0);
    public static readonly Vector2 right = new(1, 0);

    public Number x = x;
    public Number y = y;

    /// <summary>The same point in space, on the floor.</summary>
    public readonly Vector3 x0z => new(x, 0, y);

    /// <summary>
    /// The root of a value with 20 fraction bits has 10, just what a raw value needs: for (3, 4)
    /// the root of 26214400 is 5120, which is 5.0.
    /// </summary>
    public readonly Number magnitude => new(Math.Sqrt(_Dot(this, this)));

    /// <summary>
    /// A vector of length zero comes back unchanged, which avoids a division by zero, so the result
    /// is not always of length 1.
    /// </summary>
    public readonly Vector2 normalized
    {
        get
        {
            var length = magnitude;
            return length == Number.zero ? this : this / length;
        }
    }

    public static Vector2 operator +(Vector2 a, Vector2 b) => new(a.x + b.x, a.y + b.y);
    public static Vector2 operator -(Vector2 a, Vector2 b) => new(a.x - b.x, a.y - b.y);
    public static Vector2 operator -(Vector2 a) => new(-a.x, -a.y);
    public static Vector2 operator *(Vector2 a, Number scale) => new(a.x * scale, a.y * scale);
    public static Vector2 operator /(Vector2 a, Number divisor) => new(a.x / divisor, a.y / divisor);
    public static bool operator ==(Vector2 a, Vector2 b) => a.x == b.x && a.y == b.y;
    public static bool operator !=(Vector2 a, Vector2 b) => !(a == b);

    public readonly bool Equals(Vector2 other) => this == other;
    public override readonly bool Equals(object? obj) => obj is Vector2 other && this == other;
    /// <summary>
    /// Symmetric: (1, 2) and (2, 1) share a hash.
    /// </summary>
    public override readonly int GetHashCode() => x.raw ^ y.raw;

    /// <summary>The product with its full 20 fraction bits.</summary>
    public static long _Dot(Vector2 a, Vector2 b) => (long)a.x.raw * b.x.raw + (long)a.y.raw * b.y.raw;

    /// <summary>Cut off, not rounded.</summary>
    public static Number Dot(Vector2 a, Vector2 b) => new((int)(_Dot(a, b) >> 10));

    public static Number Distance(Vector2 a, Vector2 b) => (a - b).magnitude;

    /// <summary>
    /// A vector without length gives a right angle.
    /// </summary>
    public static Number AngleRad(Vector2 a, Vector2 b) => Vector3.AngleRad(_Dot(a, a), _Dot(b, b), _Dot(a, b));

    /// <summary>Degrees, from 0 to 180.</summary>
    public static Number Angle(Vector2 a, Vector2 b) => Math.Rad2Deg(AngleRad(a, b));

    /// <summary>
    /// From (0, 0) to (4, 2) with t = 0.25 the weights are 0.75 and 0.25, giving (1, 0.5).
    /// </summary>
    public static Vector2 Lerp(Vector2 from, Vector2 to, Number t)
    {
        t = Math.Clamp(t);
        return from * (Number.one - t) + to * t;
    }

    public static bool Approximately(Vector2 a, Vector2 b) => Number.Approximately(a.x, b.x) && Number.Approximately(a.y, b.y);

    public override readonly string ToString() => $"({x}, {y})";
}
