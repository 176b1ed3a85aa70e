using System.Numerics;
using System.Runtime.InteropServices;

namespace Courtlark.Engine;

/// <summary>A text set in lines. All lengths are in units; the first line is the highest.</summary>
sealed class Lettering
{
    /// <summary>Text size in pixels below which letters are placed to a quarter of a pixel, so that words stay even.</summary>
    const int FINE_BELOW = 30;

    // Of key caps, in parts of the text size: the height, the least width, the gap on either side, and the room between it and the letters.
    const float KEY_HEIGHT = 1, KEY_WIDTH = 0.8f, KEY_GAP = 0.05f, KEY_ROOM = 0.25f;

    // Marks that no line of Chinese text begins with.
    const string CLOSING = "，。！？、：；）》”’…,.!?:;)";

    readonly List<Letter> letters = [];
    readonly List<Line> lines = [];

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(letters);
    public ReadOnlySpan<Line> Lines => CollectionsMarshal.AsSpan(lines);
    public Vector2 Size { get; private set; }
    public float TextSize { get; private set; }

    /// <summary>From one line to the next, in parts of the text size.</summary>
    public float LineSpacing { get; set; } = 1;

    float Height => TextSize * (1 + (lines.Count - 1) * LineSpacing);

    /// <summary>Finds the glyphs of a text, without placing them yet.</summary>
    public void Read(string text, Font? font, bool evenDigits, bool isPlain = false)
    {
        letters.Clear();
        var markup = new Markup(text, isPlain);
        while (markup.MoveNext())
        {
            var character = markup.Letter.Value;
            if (character == '\r' || SystemFonts.Find(font, character < ' ' ? ' ' : character) is not var (own, glyph))
                continue;
            if (markup.Key > 0)
                own = own.Upright;
            var letter = new Letter(own, glyph, character, markup.Color, markup.Key) { Advance = character == '\n' ? 0 : own.Advance(glyph) };
            if (evenDigits && char.IsBetween((char)character, '0', '9'))
            {
                letter.Shift = (own.DigitAdvance - letter.Advance) / 2;
                letter.Advance = own.DigitAdvance;
            }
            else if (letters.Count > 0 && letters[^1] is var last && last.Font == own && IsLatin(last.Character) && IsLatin(character))
                CollectionsMarshal.AsSpan(letters)[^1].Advance += own.Kerning(last.Glyph, glyph);
            letters.Add(letter);
        }
        WidenKeys();
    }

    /// <summary>Breaks the letters into lines no wider than the limit, unless a single letter is.</summary>
    public void Arrange(float size, float spacing, float most)
    {
        TextSize = size;
        lines.Clear();
        var span = CollectionsMarshal.AsSpan(letters);
        float pen = 0, widest = 0;
        int start = 0, mayBreak = 0;
        for (var i = 0; i < span.Length; i++)
        {
            ref var letter = ref span[i];
            if (letter.Character == '\n')
            {
                End(span, i, i + 1);
                continue;
            }
            var advance = letter.Advance * size + spacing;
            if (i > start && (letter.Key == 0 || span[i - 1].Key == 0) && MayBreakBetween(span[i - 1].Character, letter.Character))
                mayBreak = i;
            if (pen + advance - spacing > most && i > start && letter.Character != ' ')
            {
                var next = mayBreak > start ? mayBreak : i;
                End(span, next, next);
                i = next - 1;
                continue;
            }
            letter.X = pen + letter.Shift * size;
            pen += advance;
        }
        End(span, span.Length, span.Length);
        Size = new(widest, Height);

        void End(Span<Letter> span, int end, int next)
        {
            var last = end;
            while (last > start && span[last - 1].Character == ' ' && next < span.Length && next == end)
                last--;
            var width = last > start ? span[last - 1].X - span[last - 1].Shift * size + span[last - 1].Advance * size : 0;
            lines.Add(new(start, last, width));
            widest = MathF.Max(widest, width);
            start = mayBreak = next;
            pen = 0;
        }
    }

    /// <summary>Leaves out the lines that do not fit, and the end of the last one if it is too wide.</summary>
    public void Cut(float width, float height)
    {
        var fitting = Math.Max((int)(((height + 0.01f) / TextSize - 1) / LineSpacing) + 1, 1);
        if (lines.Count > fitting)
            lines.RemoveRange(fitting, lines.Count - fitting);
        var widest = 0f;
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            while (line.Width > width && line.End > line.Start)
            {
                var letter = letters[line.End - 1];
                line = line with { End = line.End - 1, Width = letter.X - letter.Shift * TextSize };
            }
            widest = MathF.Max(widest, line.Width);
        }
        Size = new(widest, Height);
    }

    /// <summary>
    /// Adds the quads of a line whose pen starts at a point. The letters are drawn so many pixels high; an edge, in halves
    /// of a pixel, makes them wider all around.
    /// </summary>
    public void Write(List<Quad> quads, int line, Vector2 start, int pixels, int edge, in LetterPaint paint)
    {
        var pixel = TextSize / pixels;
        var baseLine = MathF.Round(start.Y / pixel);
        if (paint.HasOwn)
            WriteKeys(quads, line, start, paint);
        foreach (ref readonly var letter in Letters[lines[line].Start..lines[line].End])
        {
            var pen = (start.X + letter.X) / pixel;
            var quarter = pixels < FINE_BELOW ? (int)((pen - MathF.Floor(pen)) * 4) : 0;
            var glyph = Glyphs.Get(letter.Font, letter.Glyph, pixels, quarter, edge);
            if (glyph.Size == default)
                continue;
            var corner = new Vector2(pixels < FINE_BELOW ? MathF.Floor(pen) : MathF.Round(pen), baseLine + MathF.Round(letter.Lift * pixels)) + glyph.Corner;
            var (top, bottom) = paint.Between(glyph.Corner.Y / pixels, (glyph.Corner.Y + glyph.Size.Y) / pixels, letter);
            quads.Add(new(new(corner.X * pixel, corner.Y * pixel, glyph.Size.X * pixel, glyph.Size.Y * pixel), glyph.Inner, top)
            {
                Marks = QuadMarks.Glyph,
                Half = glyph.Size,
                ColorTo = Quad.Pack(bottom),
            });
        }
    }

    /// <summary>Makes room for the edges of the key caps.</summary>
    void WidenKeys()
    {
        for (var rest = CollectionsMarshal.AsSpan(letters); TakeKey(ref rest) is { IsEmpty: false } key;)
        {
            float width = 0, depth = 0;
            foreach (ref readonly var letter in key)
                (width, depth) = (width + letter.Advance, MathF.Max(depth, letter.Font.Depth(letter.Glyph)));
            foreach (ref var letter in key)
                letter.Lift = depth / 2;
            var room = MathF.Max(KEY_ROOM, KEY_GAP + (KEY_WIDTH - width) / 2);
            key[0].Shift += room;
            key[0].Advance += room;
            key[^1].Advance += room;
        }
    }

    void WriteKeys(List<Quad> quads, int line, Vector2 start, in LetterPaint paint)
    {
        for (var rest = CollectionsMarshal.AsSpan(letters)[lines[line].Start..lines[line].End]; TakeKey(ref rest) is { IsEmpty: false } key;)
        {
            var font = key[0].Font;
            var left = key[0].X - (key[0].Shift - KEY_GAP) * TextSize;
            var right = key[^1].X + (key[^1].Advance - key[^1].Shift - KEY_GAP) * TextSize;
            var half = new Vector2(right - left, KEY_HEIGHT * TextSize) / 2;
            var middle = start.Y + (font.CapitalBottom + font.CapitalTop) / 2 * TextSize;
            var color = key[0].Color is { } own ? paint.Fade(own) : paint.Top;
            quads.Add(new(new(start.X + left, middle - half.Y, half.X * 2, half.Y * 2), new(-half.X, -half.Y, half.X, half.Y), color)
            {
                Marks = QuadMarks.Box,
                Half = half,
                Radius = TextSize * 0.2f,
            });
        }
    }

    /// <summary>The letters of the next key, which it takes off with all before them; none at the end.</summary>
    static Span<Letter> TakeKey(ref Span<Letter> rest)
    {
        var start = 0;
        while (start < rest.Length && rest[start].Key == 0)
            start++;
        var end = start;
        while (end < rest.Length && rest[end].Key == rest[start].Key)
            end++;
        var key = rest[start..end];
        rest = rest[end..];
        return key;
    }

    /// <summary>Where the pen stands before a letter, from the start of its line; for cursors.</summary>
    public float PenAt(int index) => index <= 0 || letters.Count == 0 ? 0
        : letters[Math.Min(index, letters.Count) - 1] is var letter ? letter.X + (letter.Advance - letter.Shift) * TextSize : 0;

    static bool IsLatin(int character) => character is > ' ' and < 0x250 and not (>= '0' and <= '9');

    static bool MayBreakBetween(int left, int right) =>
        left is ' ' or '-' || right != ' ' && (left >= 0x2E80 || right >= 0x2E80) && !(right <= char.MaxValue && CLOSING.Contains((char)right));

    public record struct Letter(Font Font, int Glyph, int Character, Color? Color, int Key)
    {
        /// <summary>From the start of the line.</summary>
        public float X;

        /// <summary>All are parts of the text size.</summary>
        public float Advance, Shift, Lift;
    }

    public readonly record struct Line(int Start, int End, float Width);
}

/// <summary>The colours of a text at the top and at the bottom of its capitals; letters may have their own.</summary>
readonly record struct LetterPaint(Color Top, Color Bottom, bool HasOwn)
{
    static readonly Color keyInk = Color.Bytes(14, 10, 34);

    /// <summary>The colours at two heights above the baseline, in parts of the text size.</summary>
    public (Color Top, Color Bottom) Between(float low, float high, in Lettering.Letter letter)
    {
        if (HasOwn && (letter.Key > 0 ? keyInk : letter.Color) is { } own)
            return (Fade(own), Fade(own));
        return Top == Bottom ? (Top, Bottom) : (At(high, letter.Font), At(low, letter.Font));
    }

    /// <summary>A colour of some letters, as faint as the text is.</summary>
    public Color Fade(Color own) => own with { A = own.A * Top.A };

    Color At(float height, Font font) =>
        Bottom.Towards(Top, Math.Clamp((height - font.CapitalBottom) / (font.CapitalTop - font.CapitalBottom), 0, 1));
}
