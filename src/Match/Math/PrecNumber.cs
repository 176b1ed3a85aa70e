/*
 * Does wrapping integer arithmetic on fractions in steps of 2^-20, ten bits finer than Number and
 * with a far smaller range. Whole numbers and Numbers convert to it implicitly; the way back to a
 * Number must be written out, since it drops ten bits. Random draws such values between two
 * bounds, and TryParse reads them from text with the help of Number.PadWithZeros. Floating point
 * appears only in the conversion to double and in the text made from it.
 */
using System.Globalization;

namespace IM;

/// <summary>A fixed-point value of higher precision for rates: <see cref="raw"/> / 2^20, from -2048 to just below 2048.</summary>
public readonly struct PrecNumber : IEquatable<PrecNumber>, IFormattable
{
    public const int Prec_FRACTION_BITS = 20;
    public const int Prec_INTEGER_BITS = 12;
    public const int Prec_FRACTION_MASK = 1048575;
    public const int Prec_INTEGER_MASK = -1048576;
    public const int Prec_FRACTION_RANGE = 1048576;
    public const int Prec_MIN_INTEGER = -2048;
    public const int Prec_MAX_INTEGER = 2047;

    /// <summary>Digits of a fraction in text.</summary>
    public const int Prec_STRING_LENGTH = 6;

    public static readonly PrecNumber max = new(int.MaxValue);
    public static readonly PrecNumber min = new(int.MinValue);
    public static readonly PrecNumber zero = new(0);
    public static readonly PrecNumber one = new(0x100000);
    public static readonly PrecNumber two = new(0x200000);

    const int MILLION = 1000000;

    public readonly int raw;

    /// <summary>
    /// Being private, it leaves outside callers to choose between raw steps and whole units: Raw(5)
    /// is 5 / 2^20, while a converted 5 is five.
    /// </summary>
    PrecNumber(int raw) => this.raw = raw;

    /// <summary>A whole part and millionths, rounded. One negative argument makes the value negative, two make it positive.</summary>
    public PrecNumber(int i, int f)
    {
        Debug.Assert(f is >= -MILLION and <= MILLION);
        // The fraction is widened to a long first, as a million shifted by 20 bits doesn't fit 32.
        // (0, 250000) gives 262144 steps, a quarter.
        var size = (int)Math.RndDiv((long)Math.Abs(f) << Prec_FRACTION_BITS, MILLION) + (Math.Abs(i) << Prec_FRACTION_BITS);
        // The xor is negative when just one argument is, so the sign survives a whole part of
        // zero: (0, -250000) is -0.25.
        raw = (i ^ f) < 0 ? -size : size;
    }

    public static PrecNumber Raw(int raw) => new(raw);

    /// <summary>
    /// Exact from -2048 to 2047; beyond that the high bits are shifted out, so 2048 becomes -2048.
    /// </summary>
    public static implicit operator PrecNumber(int value) => new(value << Prec_FRACTION_BITS);
    public static implicit operator PrecNumber(uint value) => new((int)(value << Prec_FRACTION_BITS));

    /// <summary>Wraps around outside -2048 to 2047.</summary>
    public static implicit operator PrecNumber(Number value) => new(value.raw << 10);

    /// <summary>Toward minus infinity.</summary>
    public static explicit operator Number(PrecNumber a) => new(a.raw >> 10);

    /// <summary>The whole part of a value that is not negative.</summary>
    public static explicit operator uint(PrecNumber a) =>
        (uint)(a.raw > 0 ? a.raw : a.raw + Prec_FRACTION_MASK) >> Prec_FRACTION_BITS;

    /// <summary>
    /// Mask and shift split the value at its floor: -0.5 is read as 0.5 + -1. A double holds all 32
    /// bits exactly.
    /// </summary>
    public static explicit operator double(PrecNumber a) =>
        (a.raw & Prec_FRACTION_MASK) / (double)Prec_FRACTION_RANGE + (a.raw >> Prec_FRACTION_BITS);

    public static PrecNumber operator +(PrecNumber a, PrecNumber b) => new(a.raw + b.raw);
    public static PrecNumber operator -(PrecNumber a, PrecNumber b) => new(a.raw - b.raw);

    /// <summary>Halves round up, toward plus infinity.</summary>
    public static PrecNumber operator *(PrecNumber a, PrecNumber b) =>
        new((int)(((long)a.raw * b.raw + 0x80000) >> Prec_FRACTION_BITS));

    /// <summary>The nearest whole number, halves up.</summary>
    public PrecNumber round => new((raw + 0x80000) & Prec_INTEGER_MASK);

    public static bool operator <(PrecNumber a, PrecNumber b) => a.raw < b.raw;
    public static bool operator <=(PrecNumber a, PrecNumber b) => a.raw <= b.raw;
    public static bool operator >(PrecNumber a, PrecNumber b) => a.raw > b.raw;
    public static bool operator >=(PrecNumber a, PrecNumber b) => a.raw >= b.raw;
    public static bool operator ==(PrecNumber a, PrecNumber b) => a.raw == b.raw;
    public static bool operator !=(PrecNumber a, PrecNumber b) => a.raw != b.raw;

    public bool Equals(PrecNumber other) => raw == other.raw;

    public override bool Equals(object? obj) => obj switch
    {
        PrecNumber other => raw == other.raw,
        int whole => raw == whole << Prec_FRACTION_BITS,
        _ => false,
    };

    public override int GetHashCode() => raw;

    public override string ToString() => ToString(null);

    /// <summary>
    /// By default the fraction follows a point, whereas TryParse expects a comma.
    /// </summary>
    public string ToString(string? format, IFormatProvider? provider = null) =>
        ((double)this).ToString(format, provider ?? CultureInfo.InvariantCulture);

    /// <summary>Reads "0,25": the fraction stands after a comma. Whatever is no whole number on either side is a format error.</summary>
    public static bool TryParse(string text, out PrecNumber result)
    {
        result = zero;
        var digits = text.AsSpan().Trim();
        // The sign is set aside until the end, because a whole part read as -0 would lose it.
        var negative = digits.StartsWith('-');
        if (negative)
            digits = digits[1..];

        var comma = digits.IndexOf(',');
        var fraction = digits[(comma + 1)..];
        // Only a second comma returns false, which Parse turns into an exception; a blank text
        // throws in Whole instead.
        if (comma >= 0 && fraction.Contains(','))
            return false;

        var whole = Whole(comma < 0 ? digits : digits[..comma]);
        // Padding turns the digits into millionths: "-0,25" has the fraction 250000 and ends as
        // raw -262144. An empty fraction, as in "5,", counts as zero.
        var size = comma < 0 ? whole : new PrecNumber(whole, Whole(Number.PadWithZeros(fraction, stackalloc char[Prec_STRING_LENGTH])));
        result = new(negative ? -size.raw : size.raw);
        return true;
    }

    public static PrecNumber Parse(string text) =>
        TryParse(text, out var result) ? result : throw new FormatException("PrecNumber.Parse: Illegal format" + text);

    static int Whole(ReadOnlySpan<char> text) => int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture);
}
