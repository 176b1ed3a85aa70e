namespace IM;

/// <summary>The match's functions over fixed-point values. Angles are in radians unless a name says degrees.</summary>
public static class Math
{
    public static readonly Number PI = new(3217);
    public static readonly Number TWO_PI = new(6434);
    public static readonly Number ROOT_PI = new(1815);
    public static readonly Number HALF_PI = new(1608);

    /// <summary>Degrees, like the next two.</summary>
    public static readonly Number QTR_CIRCLE = 90;
    public static readonly Number HALF_CIRCLE = 180;
    public static readonly Number CIRCLE = 360;

    public static readonly Number MIN_LENGTH = -22;
    public static readonly Number MAX_LENGTH = 22;
    public static readonly Number MIN_ANGLE = new(-823552);
    public static readonly Number MAX_ANGLE = new(823552);

    /// <summary>floor(16 √i)</summary>
    public static readonly int[] sqrtTable = BuildSqrtTable();

    static int[] BuildSqrtTable()
    {
        var table = new int[256];
        var root = 0;
        for (var i = 0; i < table.Length; i++)
        {
            while ((root + 1) * (root + 1) <= 256 * i)
                root++;
            table[i] = root;
        }
        return table;
    }

    /// <summary>Division that rounds halves away from zero.</summary>
    public static int RndDiv(int x, int y) => (x + ((x ^ y) < 0 ? -(y >> 1) : y >> 1)) / y;

    public static long RndDiv(long x, long y) => (x + ((x ^ y) < 0 ? -(y >> 1) : y >> 1)) / y;

    public static Number Abs(Number x) => x.raw >= 0 ? x : -x;
    public static int Abs(int x) => x >= 0 ? x : -x;

    /// <summary>Zero counts as positive.</summary>
    public static Number Sign(Number x) => x.raw >= 0 ? Number.one : Number.minus_one;
    public static int Sign(int x) => (x >> 30) | 1;

    public static Number Min(Number a, Number b) => b < a ? b : a;
    public static PrecNumber Min(PrecNumber a, PrecNumber b) => b < a ? b : a;
    public static long Min(long a, long b) => b < a ? b : a;
    public static int Min(int a, int b) => b < a ? b : a;

    public static Number Max(Number a, Number b) => b > a ? b : a;
    public static PrecNumber Max(PrecNumber a, PrecNumber b) => b > a ? b : a;
    public static long Max(long a, long b) => b > a ? b : a;
    public static int Max(int a, int b) => b > a ? b : a;

    public static Number Clamp(Number x, Number min, Number max) => x < min ? min : x > max ? max : x;
    public static int Clamp(int x, int min, int max) => x < min ? min : x > max ? max : x;
    public static long Clamp(long x, long min, long max) => x < min ? min : x > max ? max : x;
    public static Number Clamp(Number x) => Clamp(x, Number.zero, Number.one);

    public static Number Deg2Rad(Number degrees) => new((int)(degrees.raw * 73205L >> 22));
    public static Number Rad2Deg(Number radians) => new((int)(radians.raw * 60078979L >> 20));

    /// <summary>The shortest turn between two angles in degrees, from -180 to 180.</summary>
    public static Number DeltaAngle(Number current, Number target)
    {
        var delta = target - current;
        var turns = new Number((delta / CIRCLE).raw & Number.INTEGER_MASK);
        delta -= turns * CIRCLE;
        return delta > HALF_CIRCLE ? delta - CIRCLE : delta;
    }

    public static Number Lerp(Number from, Number to, Number t)
    {
        t = Clamp(t);
        return from * (Number.one - t) + to * t;
    }

    /// <summary>Degrees.</summary>
    public static Number LerpAngle(Number from, Number to, Number t) => from + DeltaAngle(from, to) * Clamp(t);

    /// <summary>The smallest multiple of the divisor that is not below the given minimum.</summary>
    public static Number LeastMultiple(Number min, Number divisor)
    {
        var remainder = min % divisor;
        return remainder == Number.zero ? min : min + divisor - remainder;
    }

    public static Number Cos(Number radians) => fastCos(radians);
    public static Number Sin(Number radians) => fastSin(radians);
    public static Number Asin(Number x) => fastAsin(x);
    public static Number Acos(Number x) => HALF_PI - fastAsin(x);

    public static Number fastCos(Number radians)
    {
        var angle = Abs(radians.raw % TWO_PI.raw);
        return new(angle < PI.raw ? TriTable.cosTable[angle] : -TriTable.cosTable[angle - PI.raw]);
    }

    public static Number fastSin(Number radians) => fastCos(HALF_PI - radians);

    public static Number fastAsin(Number x)
    {
        // The smallest value has no positive twin; unsigned, it is still out of the table's range.
        var angle = TriTable.asinTable[(int)System.Math.Min((uint)Abs(x.raw), 1024)];
        return new(x.raw < 0 ? -angle : angle);
    }

    public static Number Atan(Number x)
    {
        // Unsigned, because the smallest value has no positive twin; it is as steep as can be.
        var size = Abs(x);
        var angle = (uint)size.raw <= 1024
            ? new(TriTable.atanTable[size.raw])
            : HALF_PI - new Number(TriTable.atanTable[(Number.one / size).raw]);
        return x < Number.zero ? -angle : angle;
    }

    /// <summary>The direction of (x, y), from -pi to pi.</summary>
    public static Number Atan2(Number y, Number x)
    {
        if (y == Number.zero)
            return x < Number.zero && Abs(x) > Number.deviation ? PI : Number.zero;
        if (x == Number.zero)
            return HALF_PI * Sign(y);

        var width = Abs(x);
        var height = Abs(y);
        var angle = width > height ? Atan(height / width) : HALF_PI - Atan(width / height);
        angle *= Sign(y) * Sign(x);
        if (x >= Number.zero)
            return angle;
        return y < Number.zero ? angle - PI : angle + PI;
    }

    /// <summary>In steps of 1/32: the whole root of the raw value, scaled.</summary>
    public static Number Sqrt(Number n) => new(Sqrt(n.raw) << 5);

    /// <summary>The whole part of the root: a first guess from the table, up to two Newton steps, and a correction.</summary>
    public static int Sqrt(int n)
    {
        if (n < 0)
            throw NegativeRoot(n);
        if (n < 256)
            return sqrtTable[n] >> 4;

        int guess;
        if (n < 65536)
        {
            guess = 1 + (n >= 16384 ? sqrtTable[n >> 8]
                : n >= 4096 ? sqrtTable[n >> 6] >> 1
                : n >= 1024 ? sqrtTable[n >> 4] >> 2
                : sqrtTable[n >> 2] >> 3);
        }
        else if (n < 16777216)
        {
            guess = n >= 4194304 ? sqrtTable[n >> 16] << 4
                : n >= 1048576 ? sqrtTable[n >> 14] << 3
                : n >= 262144 ? sqrtTable[n >> 12] << 2
                : sqrtTable[n >> 10] << 1;
            guess = (guess + 1 + n / guess) >> 1;
        }
        else
        {
            guess = n >= 1 << 30 ? sqrtTable[n >> 24] << 8
                : n >= 1 << 28 ? sqrtTable[n >> 22] << 7
                : n >= 1 << 26 ? sqrtTable[n >> 20] << 6
                : sqrtTable[n >> 18] << 5;
            guess = (guess + 1 + n / guess) >> 1;
            guess = (guess + 1 + n / guess) >> 1;
        }
        return (long)guess * guess > n ? guess - 1 : guess;
    }

    /// <summary>The whole part of the root; beyond 32 bits found bit by bit.</summary>
    public static int Sqrt(long x)
    {
        if (x < 0)
            throw NegativeRoot(x);
        if (x <= int.MaxValue)
            return Sqrt((int)x);

        var result = 0L;
        for (var bit = 31; bit >= 0; bit--)
        {
            var square = ((1L << bit) + 2 * result) << bit;
            if (x < square)
                continue;
            x -= square;
            result += 1L << bit;
        }
        return (int)result;
    }

    static ArgumentException NegativeRoot(long x) => new("Argument of Sqrt shouldn't be negative." + x);

    // Places to look at values that leave the court's range while hunting a fault; empty otherwise.
    public static void CheckLengthRange(Number length) { }
    public static void CheckAngleRange(Number angle) { }
    public static void CheckRange(Number x, Number min, Number max, string name) { }
    public static void CheckRange(Vector3 v) { }
    public static void CheckRange(Vector2 v) { }
    public static void CheckNotEqual(Number a, Number b) { }
}
