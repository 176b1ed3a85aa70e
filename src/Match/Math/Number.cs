using System.Globalization;

namespace IM;

/// <summary>
/// A number of the match: <see cref="raw"/> / 1024, in 32 bits. Sums, shifts and the kept half of
/// products wrap around; nothing saturates and nothing faults, so that every copy of a match computes the same.
/// </summary>
public readonly struct Number : IEquatable<Number>, IComparable<Number>, IFormattable
{
    public const int FRACTION_BITS = 10;
    public const int INTEGER_BITS = 22;
    public const int FRACTION_MASK = 1023;
    public const int INTEGER_MASK = -1024;
    public const int FRACTION_RANGE = 1024;
    public const int MIN_INTEGER = -2097152;
    public const int MAX_INTEGER = 2097151;

    public static readonly Number max = new(int.MaxValue);
    public static readonly Number min = new(int.MinValue);
    public static readonly Number zero = new(0);
    public static readonly Number one = new(1024);
    public static readonly Number minus_one = new(-1024);
    public static readonly Number epsilon = new(1);
    public static readonly Number two = new(2048);
    public static readonly Number half = new(512);

    /// <summary>What two values may differ by and still count as <see cref="Approximately(Number, Number)"/> equal.</summary>
    public static readonly Number deviation = new(1);

    /// <summary>10^10 / 2^(i+1): the weight of fraction bit i in a fraction of ten decimal digits.</summary>
    public static readonly long[] transTable =
        [5000000000, 2500000000, 1250000000, 625000000, 312500000, 156250000, 78125000, 39062500, 19531250, 9765625];

    public readonly int raw;

    public Number(int raw) => this.raw = raw;

    /// <summary>A whole part and thousandths, rounded: (2, 250) is 2.25. One negative argument makes the value negative, two make it positive.</summary>
    public Number(int i, int f)
    {
        var size = Math.Abs(i) * FRACTION_RANGE + Math.RndDiv(Math.Abs(f) * FRACTION_RANGE, 1000);
        raw = (i ^ f) < 0 ? -size : size;
    }

    public static int FractionBits => FRACTION_BITS;
    public static int IntegerBits => INTEGER_BITS;
    public static int FractionMask => FRACTION_MASK;
    public static int IntegerMask => INTEGER_MASK;
    public static int FractionRange => FRACTION_RANGE;
    public static int MinInteger => MIN_INTEGER;
    public static int MaxInteger => MAX_INTEGER;

    public static Number Raw(int raw) => new(raw);
    public static Number Raw(long raw) => new((int)raw);

    public static implicit operator Number(int value) => new(value << FRACTION_BITS);
    public static implicit operator Number(uint value) => new((int)(value << FRACTION_BITS));

    public static Number operator -(Number a) => new(-a.raw);
    public static Number operator +(Number a, Number b) => new(a.raw + b.raw);
    public static Number operator -(Number a, Number b) => new(a.raw - b.raw);

    /// <summary>Halves round up, toward plus infinity.</summary>
    public static Number operator *(Number a, Number b) => new((int)(((long)a.raw * b.raw + 512) >> FRACTION_BITS));

    /// <summary>Positive quotients round to the nearest, negative ones toward zero; a zero divisor gives zero.</summary>
    public static Number operator /(Number a, Number b) =>
        b.raw == 0 ? zero : new((int)((a.raw * 2048L / b.raw + 1) >> 1));

    /// <summary>The remainder has the dividend's sign; a zero divisor leaves the dividend.</summary>
    public static Number operator %(Number a, Number b) => b.raw switch
    {
        0 => a,
        -1 => zero,
        _ => new(a.raw % b.raw),
    };

    public static Number operator <<(Number a, int bits) => new(a.raw << bits);

    public static bool operator <(Number a, Number b) => a.raw < b.raw;
    public static bool operator <=(Number a, Number b) => a.raw <= b.raw;
    public static bool operator >(Number a, Number b) => a.raw > b.raw;
    public static bool operator >=(Number a, Number b) => a.raw >= b.raw;
    public static bool operator ==(Number a, Number b) => a.raw == b.raw;
    public static bool operator !=(Number a, Number b) => a.raw != b.raw;

    public int CompareTo(Number other) => raw.CompareTo(other.raw);
    public bool Equals(Number other) => raw == other.raw;

    public override bool Equals(object? obj) => obj switch
    {
        Number other => raw == other.raw,
        int whole => raw == whole << FRACTION_BITS,
        _ => false,
    };

    public override int GetHashCode() => raw;

    public static bool Approximately(Number a, Number b) => Approximately(a, b, deviation);
    public static bool Approximately(Number a, Number b, Number dev) => Math.Abs(a - b) <= dev;

    /// <summary>Toward zero.</summary>
    public static explicit operator int(Number a) => (a.raw > 0 ? a.raw : a.raw + FRACTION_MASK) >> FRACTION_BITS;

    public int floor => raw >> FRACTION_BITS;
    public int ceiling => (raw + FRACTION_MASK) >> FRACTION_BITS;
    public int round => (raw + 512) >> FRACTION_BITS;

    /// <summary>Toward zero, and too far for negative whole numbers: -1 gives 0.</summary>
    public int truncate => (raw < 0 ? raw + FRACTION_RANGE : raw) >> FRACTION_BITS;

    public static explicit operator double(Number a) => (a.raw & FRACTION_MASK) / 1024.0 + (a.raw >> FRACTION_BITS);
    public static explicit operator float(Number a) => (float)(double)a;

    public override string ToString() => ToString(null);

    public string ToString(string? format, IFormatProvider? provider = null) =>
        ((float)this).ToString(format, provider ?? CultureInfo.InvariantCulture);

    /// <summary>
    /// Reads "1.5" or "-3". The fraction is cut off at 1/1024, not rounded. An unreadable whole part gives false, an
    /// unreadable fraction a format error.
    /// </summary>
    public static bool TryParse(string text, out Number result)
    {
        result = zero;
        var digits = text.AsSpan().Trim();
        var negative = digits.StartsWith('-');
        if (negative)
            digits = digits[1..];

        var point = digits.IndexOf('.');
        var fraction = digits[(point + 1)..];
        if (point >= 0 && fraction.Contains('.')
            || !int.TryParse(point < 0 ? digits : digits[..point], NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole))
            return false;

        var size = whole << FRACTION_BITS;
        if (point >= 0)
            size |= ParseFracPart(long.Parse(PadWithZeros(fraction, stackalloc char[10]), NumberStyles.Integer, CultureInfo.InvariantCulture));
        result = new(negative ? -size : size);
        return true;
    }

    public static Number Parse(string text) =>
        TryParse(text, out var result) ? result : throw new FormatException("Number.Parse: Illegal format" + text);

    /// <summary>The text, with zeros behind it when it is shorter than the space.</summary>
    internal static ReadOnlySpan<char> PadWithZeros(ReadOnlySpan<char> text, Span<char> space)
    {
        if (text.Length >= space.Length)
            return text;
        space.Fill('0');
        text.CopyTo(space);
        return space;
    }

    /// <summary>The ten fraction bits of a fraction given as ten decimal digits.</summary>
    static int ParseFracPart(long digits)
    {
        var bits = 0;
        for (var i = 0; i < FRACTION_BITS; i++)
        {
            var quotient = digits / transTable[i];
            digits -= quotient * transTable[i];
            if (quotient >= 1)
                bits |= 1 << (FRACTION_BITS - 1 - i);
        }
        return bits;
    }
}
