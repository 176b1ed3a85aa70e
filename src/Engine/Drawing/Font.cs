using StbTrueTypeSharp;

namespace Courtlark.Engine;

/// <summary>The shapes of letters, from a TrueType or OpenType file. All lengths are parts of the text size.</summary>
public sealed unsafe class Font : Asset
{
    /// <summary>The average advance of the sample's characters in the typeface that the screens are laid out for.</summary>
    const float LAID_OUT_ADVANCE = 0.315f;
    const string SAMPLE = "The quick brown fox jumps over the lazy dog. SHOOT, PASS and play on: 0123456789";

    /// <summary>Pixels by which a curve may be off.</summary>
    const float FLATNESS = 0.35f;

    readonly StbTrueType.stbtt_fontinfo info;
    readonly float scale;

    /// <summary>Factor on all widths.</summary>
    readonly float squeeze = 1;

    /// <summary>How far the letters lean to the right in the file, for each unit upwards, and how much of that is taken back.</summary>
    readonly float slant, righting;
    Font? upright;

    Font(StbTrueType.stbtt_fontinfo info, bool fitsScreens, bool isUpright = false)
    {
        this.info = info;
        if (StbTrueType.stbtt__find_table(info.data, (uint)info.fontstart, "post") is > 0 and var post)
            slant = MathF.Tan(float.DegreesToRadians(StbTrueType.ttLONG(info.data + post + 4) / -65536f));
        righting = isUpright ? slant : 0;
        int ascent, descent, gap, left, bottom, right, top;
        StbTrueType.stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        scale = 1f / Math.Max(ascent - descent, 1);
        StbTrueType.stbtt_GetGlyphBox(info, Find('H'), &left, &bottom, &right, &top);
        (CapitalBottom, CapitalTop) = (bottom * scale, top * scale);
        if (fitsScreens && Find('H') > 0)
            squeeze = MathF.Min(LAID_OUT_ADVANCE / SAMPLE.Average(character => Advance(Find(character))), 1);
        for (var digit = '0'; digit <= '9'; digit++)
            DigitAdvance = MathF.Max(DigitAdvance, Advance(Find(digit)));
    }

    /// <summary>The bottom and top of capitals above the baseline; text is centred by them.</summary>
    internal float CapitalBottom { get; }
    internal float CapitalTop { get; }

    /// <summary>The advance of the widest digit.</summary>
    internal float DigitAdvance { get; }

    /// <summary>The same letters without their slant: a slanted J alone looks like a stroke.</summary>
    internal Font Upright => slant == righting ? this : upright ??= new(info, squeeze < 1, isUpright: true);

    /// <summary>Null when it is no font.</summary>
    /// <param name="index">Its index in a collection of fonts.</param>
    /// <param name="fitsScreens">Narrows a wide typeface to what the screens have room for.</param>
    internal static Font? Read(byte[] file, int index = 0, bool fitsScreens = false)
    {
        fixed (byte* data = file)
        {
            var offset = file.Length < 12 ? -1 : StbTrueType.stbtt_GetFontOffsetForIndex(data, index);
            return offset >= 0 && StbTrueType.CreateFont(file, offset) is { } info ? new(info, fitsScreens) : null;
        }
    }

    /// <summary>0: this font has no such character.</summary>
    internal int Find(int character) => StbTrueType.stbtt_FindGlyphIndex(info, character);

    internal float Advance(int glyph)
    {
        int advance, bearing;
        StbTrueType.stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return advance * scale * squeeze;
    }

    /// <summary>How far it reaches below the baseline.</summary>
    internal float Depth(int glyph)
    {
        int left, bottom = 0, right, top;
        StbTrueType.stbtt_GetGlyphBox(info, glyph, &left, &bottom, &right, &top);
        return MathF.Max(-bottom * scale, 0);
    }

    /// <summary>How much closer, or further apart, two neighbours stand.</summary>
    internal float Kerning(int left, int right) => StbTrueType.stbtt_GetGlyphKernAdvance(info, left, right) * scale * squeeze;

    /// <summary>Draws a glyph so many pixels tall, shifted to the right by a part of a pixel. Returns its lower left corner from the pen, and its size.</summary>
    internal (int X, int Y, int Width, int Height) Draw(int glyph, int size, float shift, ref byte[] coverage)
    {
        int left, top, right, bottom;
        var pixels = scale * size;
        StbTrueType.stbtt_GetGlyphBitmapBoxSubpixel(info, glyph, pixels * squeeze, pixels, shift, 0, &left, &top, &right, &bottom);
        if (left == right || top == bottom)
            return default;
        // What stands in the middle of a capital stays where it is.
        var middle = (CapitalBottom + CapitalTop) / 2;
        left += (int)MathF.Floor((middle * size + top) * righting * squeeze);
        right += (int)MathF.Ceiling((middle * size + bottom) * righting * squeeze);
        var (width, height) = (right - left, bottom - top);
        if (coverage.Length < width * height)
            coverage = new byte[width * height * 2];
        Array.Clear(coverage, 0, width * height);
        StbTrueType.stbtt_vertex* outline;
        var points = StbTrueType.stbtt_GetGlyphShape(info, glyph, &outline);
        for (var i = 0; i < points; i++)
        {
            ref var point = ref outline[i];
            (point.x, point.cx, point.cx1) = (Right(point.x, point.y), Right(point.cx, point.cy), Right(point.cx1, point.cy1));
        }
        fixed (byte* data = coverage)
        {
            StbTrueType.stbtt__bitmap bitmap = new() { w = width, h = height, stride = width, pixels = data };
            StbTrueType.stbtt_Rasterize(&bitmap, FLATNESS, outline, points, pixels * squeeze, pixels, shift, 0, left, top, 1, null, false);
        }
        StbTrueType.stbtt_FreeShape(info, outline);
        return (left, -bottom, width, height);

        short Right(short x, short y) => (short)(x + (middle / scale - y) * righting);
    }
}
