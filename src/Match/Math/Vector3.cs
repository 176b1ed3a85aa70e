namespace IM;

/// <summary>A point or direction on the court: metres, y up.</summary>
public struct Vector3(Number x, Number y, Number z) : IEquatable<Vector3>
{
    public static readonly Vector3 zero = new(0, 0, 0);
    public static readonly Vector3 one = new(1, 1, 1);
    public static readonly Vector3 up = new(0, 1, 0);
    public static readonly Vector3 down = new(0, -1, 0);
    public static readonly Vector3 left = new(-1, 0, 0);
    public static readonly Vector3 right = new(1, 0, 0);
    public static readonly Vector3 forward = new(0, 0, 1);
    public static readonly Vector3 back = new(0, 0, -1);

    /// <summary>9.8 m/s² downwards.</summary>
    public static readonly Vector3 gravity = new(0, -new Number(9, 800), 0);

    /// <summary>How near to 1 or -1 a cosine counts as parallel or opposite when turning.</summary>
    static readonly Number PARALLEL = new(20);

    public Number x = x;
    public Number y = y;
    public Number z = z;

    public readonly Vector2 xz => new(x, z);
    public readonly Vector2 xy => new(x, y);

    public readonly Number magnitude => new(Math.Sqrt(_Dot(this, this)));

    public readonly Vector3 normalized
    {
        get
        {
            var length = magnitude;
            return length == Number.zero ? this : this / length;
        }
    }

    public void Normalize() => this = normalized;

    public static Vector3 operator +(Vector3 a, Vector3 b) => new(a.x + b.x, a.y + b.y, a.z + b.z);
    public static Vector3 operator -(Vector3 a, Vector3 b) => new(a.x - b.x, a.y - b.y, a.z - b.z);
    public static Vector3 operator -(Vector3 a) => new(-a.x, -a.y, -a.z);
    public static Vector3 operator *(Vector3 a, Number scale) => new(a.x * scale, a.y * scale, a.z * scale);
    public static Vector3 operator *(Number scale, Vector3 a) => a * scale;
    public static Vector3 operator *(Vector3 a, Vector3 b) => new(a.x * b.x, a.y * b.y, a.z * b.z);
    public static Vector3 operator /(Vector3 a, Number divisor) => new(a.x / divisor, a.y / divisor, a.z / divisor);
    public static Vector3 operator /(Vector3 a, Vector3 b) => new(a.x / b.x, a.y / b.y, a.z / b.z);
    public static bool operator ==(Vector3 a, Vector3 b) => a.x == b.x && a.y == b.y && a.z == b.z;
    public static bool operator !=(Vector3 a, Vector3 b) => !(a == b);

    public readonly bool Equals(Vector3 other) => this == other;
    public override readonly bool Equals(object? obj) => obj is Vector3 other && this == other;
    public override readonly int GetHashCode() => x.raw ^ y.raw ^ z.raw;

    /// <summary>The product with its full 20 fraction bits.</summary>
    public static long _Dot(Vector3 a, Vector3 b) =>
        (long)a.x.raw * b.x.raw + (long)a.y.raw * b.y.raw + (long)a.z.raw * b.z.raw;

    /// <summary>Cut off, not rounded.</summary>
    public static Number Dot(Vector3 a, Vector3 b) => new((int)(_Dot(a, b) >> 10));

    /// <summary>Cut off, not rounded.</summary>
    public static Vector3 Cross(Vector3 a, Vector3 b) =>
        new(Minor(a.y, b.z, a.z, b.y), Minor(a.z, b.x, a.x, b.z), Minor(a.x, b.y, a.y, b.x));

    static Number Minor(Number a, Number b, Number c, Number d) => new((int)(((long)a.raw * b.raw - (long)c.raw * d.raw) >> 10));

    public static Vector3 CrossAndNormalize(Vector3 a, Vector3 b) => Cross(a, b).normalized;

    /// <summary>The angle between two directions of any length; a right angle when one of them has none.</summary>
    public static Number AngleRad(Vector3 a, Vector3 b) => AngleRad(_Dot(a, a), _Dot(b, b), _Dot(a, b));

    /// <summary>From the squared lengths and the product of two vectors, each with 20 fraction bits.</summary>
    internal static Number AngleRad(long squareA, long squareB, long dot)
    {
        var lengths = Math.Sqrt((squareA >> 10) * (squareB >> 10));
        return lengths == 0 ? Math.HALF_PI : Math.Acos(Math.Clamp(new((int)(dot / lengths)), Number.minus_one, Number.one));
    }

    /// <summary>Degrees, from 0 to 180.</summary>
    public static Number Angle(Vector3 a, Vector3 b) => Math.Rad2Deg(AngleRad(a, b));

    /// <summary>Faster, for directions of length 1.</summary>
    public static Number AngleRadNormalized(Vector3 a, Vector3 b) =>
        Math.Acos(new((int)Math.Clamp(_Dot(a, b) >> 10, -1024L, 1024L)));

    public static Number AngleNormalized(Vector3 a, Vector3 b) => Math.Rad2Deg(AngleRadNormalized(a, b));

    /// <summary>The turn on the floor from one direction to another, clockwise from above: 0 to 360 degrees.</summary>
    public static Number FromToAngle(Vector3 from, Vector3 to)
    {
        var angle = AngleRad(from, to);
        var counterclockwise = from.z.raw * to.x.raw - from.x.raw * to.z.raw < 0;
        return Math.Rad2Deg(counterclockwise ? Math.TWO_PI - angle : angle);
    }

    public static Vector3 Lerp(Vector3 from, Vector3 to, Number t)
    {
        t = Math.Clamp(t);
        return from * (Number.one - t) + to * t;
    }

    /// <summary>Turns one direction of length 1 toward another, by the given angle (radians) at most.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, Number f)
    {
        var angle = AngleRad(from, to);
        var t = angle == Number.zero ? Number.one : f / angle;
        var cosine = Math.Clamp(Dot(from, to), Number.minus_one, Number.one);

        if (Number.Approximately(cosine, Number.minus_one, PARALLEL))
        {
            // Opposite directions leave the way open: it goes by a direction at right angles to both, on the floor.
            var middle = -Cross(down, from);
            t <<= 1;
            if (t <= Number.one)
                return Step(from, middle, t, Number.zero);
            return t > Number.two ? to : Step(middle, to, t - Number.one, Number.zero);
        }
        return Number.Approximately(cosine, Number.one, PARALLEL) ? to : Step(from, to, t, cosine);
    }

    static Vector3 Step(Vector3 from, Vector3 to, Number t, Number cosine)
    {
        if (t > Number.one)
            return to;
        var angle = Math.Acos(cosine);
        var sine = Math.Sin(angle);
        if (sine == Number.zero)
            return from;
        return from * (Math.Sin(angle * (Number.one - t)) / sine) + to * (Math.Sin(angle * t) / sine);
    }

    public static bool Approximately(Vector3 a, Vector3 b) =>
        Number.Approximately(a.x, b.x) && Number.Approximately(a.y, b.y) && Number.Approximately(a.z, b.z);

    public override readonly string ToString() => $"({x}, {y}, {z})";

    /// <summary>Reads "(1, 2.5, 3)" or "1 2.5 3".</summary>
    public static Vector3 Parse(string text) =>
        ParseElements(text, 3) is [var x, var y, var z] ? new(x, y, z) : default;

    internal static Number[] ParseElements(string text, int count)
    {
        if (text.StartsWith('(') || text.EndsWith(')'))
            text = text[1..^1];
        var parts = text.Split(',');
        if (parts.Length != count)
            parts = text.Split(' ');
        return parts.Length == count
            ? Array.ConvertAll(parts, Number.Parse)
            : throw new FormatException($"The input text must contains {count} elements.");
    }
}
