using System.Numerics;
using System.Runtime.InteropServices;

namespace Courtlark.Engine;

/// <summary>One rectangle of a widget on its way to the graphics card, which reads it as six groups of four numbers.</summary>
[StructLayout(LayoutKind.Sequential)]
struct Quad
{
    /// <summary>The lower left corner, and the two sides that begin there.</summary>
    public Vector3 Corner;
    public QuadMarks Marks;
    public Vector3 Across;

    /// <summary>How much of a ring or of a round picture is shown, from the top clockwise.</summary>
    public float Amount;
    public Vector3 Up;
    public float Radius;

    /// <summary>Places on the texture, or distances from the middle of a shape: left, bottom, right, top.</summary>
    public Vector4 Inner;
    public uint Color, ColorTo, BorderColor;
    public float Slant;

    /// <summary>Half the size of a shape; the size of a glyph in pixels.</summary>
    public Vector2 Half;
    public float Border;

    /// <summary>How far the edge of a shape fades out; 0: sharp.</summary>
    public float Soft;

    public Quad(Rect area, Vector4 inner, Color color)
    {
        this = default;
        Corner = new(area.X, area.Y, 0);
        Across = new(area.Width, 0, 0);
        Up = new(0, area.Height, 0);
        Inner = inner;
        Amount = 1;
        Color = ColorTo = Pack(color);
    }

    public void Tint(Color tint)
    {
        Color = Mix(Color, tint);
        ColorTo = Mix(ColorTo, tint);
        BorderColor = Mix(BorderColor, tint);
    }

    public static uint Pack(Color color)
    {
        return Byte(color.R) | Byte(color.G) << 8 | Byte(color.B) << 16 | Byte(color.A) << 24;

        static uint Byte(float part) => (uint)(Math.Clamp(part, 0, 1) * 255 + 0.5f);
    }

    static uint Mix(uint color, Color tint)
    {
        var part = 1 / 255f;
        return Pack(new((color & 255) * part * tint.R, (color >> 8 & 255) * part * tint.G, (color >> 16 & 255) * part * tint.B, (color >> 24) * part * tint.A));
    }

    /// <summary>The same colour, fainter.</summary>
    public static uint Fade(uint color, float alpha) => color & 0xFFFFFF | (uint)((color >> 24) * alpha + 0.5f) << 24;
}

/// <summary>How a <see cref="Quad"/> is drawn: the lowest bits hold the kind; the texture slot and the clip are filled in when the quad is drawn.</summary>
[Flags]
enum QuadMarks : uint
{
    Texture = 0, Box = 1, Ring = 2, Kind = 3,

    /// <summary>A glyph, which stands on whole pixels when it is shown in its own size.</summary>
    Glyph = 4,

    /// <summary>ColorTo is reached at the right, not below.</summary>
    Sideways = 8,

    /// <summary>Cut like a pie, by Amount.</summary>
    Round = 16,
}
