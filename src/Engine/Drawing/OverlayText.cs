using System.Numerics;
using System.Runtime.InteropServices;

namespace Courtlark.Engine;

/// <summary>Draws the boxes and texts of <see cref="Overlay"/> as quads, in pixels.</summary>
static class OverlayText
{
    const int MOST_KNOWN = 4096;

    static readonly Lettering lettering = new();
    static readonly List<Quad> quads = [];

    // A log window asks for the size of every line in every frame.
    static readonly Dictionary<(string Text, int Size, int Width), Vector2> known = [];

    public static void Begin()
    {
        // In front of everything.
        var toClip = new Matrix4x4(2f / Window.Width, 0, 0, 0, 0, 2f / Window.Height, 0, 0, 0, 0, 0, 0, -1, -1, -0.999f, 1);
        QuadBatch.Begin(toClip, Window.Width, Window.Height);
    }

    /// <summary>Width 0: in one line.</summary>
    public static Vector2 SizeOf(string text, int size, float width)
    {
        var key = (text, size, (int)width);
        if (known.TryGetValue(key, out var found))
            return found;
        if (known.Count > MOST_KNOWN)
            known.Clear();
        Arrange(text, size, width);
        return known[key] = lettering.Size;
    }

    public static void Fill(Rect place, Color color, float radius, OverlayBox box)
    {
        var half = new Vector2(place.Width, place.Height) / 2;
        var quad = new Quad(Upwards(place), new(-half.X, -half.Y, half.X, half.Y), color)
        {
            Marks = QuadMarks.Box,
            Half = half,
            Radius = MathF.Min(radius, MathF.Min(half.X, half.Y)),
        };
        QuadBatch.Add(new(in quad), null, Matrix4x4.Identity, 1, box);
    }

    public static void Write(string text, Rect place, TextStyle style, Align align, OverlayBox box)
    {
        Arrange(text, style.Size, style.Wrap ? place.Width : 0);
        var font = SystemFonts.Default;
        if (font is null)
            return;
        quads.Clear();
        var paint = new LetterPaint(style.Color ?? Color.White, style.Color ?? Color.White, true);
        var top = Window.Height - place.Y - (place.Height - lettering.Size.Y) / 2;
        for (var i = 0; i < lettering.Lines.Length; i++)
        {
            var left = place.X + (align == Align.Center ? (place.Width - lettering.Lines[i].Width) / 2 : 0);
            var baseLine = top - (i + 0.5f + (font.CapitalBottom + font.CapitalTop) / 2) * style.Size;
            lettering.Write(quads, i, new(left, baseLine), style.Size, 0, paint);
        }
        QuadBatch.Add(CollectionsMarshal.AsSpan(quads), Glyphs.Page, Matrix4x4.Identity, 1, box);
    }

    static void Arrange(string text, int size, float width)
    {
        lettering.Read(text, null, false);
        lettering.Arrange(size, 0, width > 0 ? width : float.MaxValue);
    }

    static Rect Upwards(Rect place) => place with { Y = Window.Height - place.Y - place.Height };
}
