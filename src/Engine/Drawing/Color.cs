using System.Globalization;
using System.Numerics;

namespace Courtlark.Engine;

public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static Color White => new(1, 1, 1);

    public static Color Bytes(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Reads "#RRGGBB" or "#RRGGBBAA"; the "#" may be missing.</summary>
    public static Color Parse(string hex)
    {
        var digits = hex.AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value))
            throw new FormatException($"'{hex}' is not a colour; write it as #RRGGBB or #RRGGBBAA");
        if (digits.Length == 6)
            value = value << 8 | 0xFF;
        return Bytes((int)(value >> 24), (int)(value >> 16 & 0xFF), (int)(value >> 8 & 0xFF), (int)(value & 0xFF));
    }

    internal (byte R, byte G, byte B, byte A) ToBytes() => (ToByte(R), ToByte(G), ToByte(B), ToByte(A));

    internal Color Towards(Color to, float part) =>
        new(R + (to.R - R) * part, G + (to.G - G) * part, B + (to.B - B) * part, A + (to.A - A) * part);

    internal Vector4 ToVector() => new(R, G, B, A);

    static byte ToByte(float part) => (byte)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
}
