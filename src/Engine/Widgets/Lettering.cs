using System.Numerics;
using System.Runtime.InteropServices;

namespace Courtlark.Engine;

/// <summary>A text set in lines. All lengths are in units; the first line is the highest.</summary>
sealed class Lettering
{
    /// <summary>Text size in pixels below which letters are placed to a quarter of a pixel, so that words stay even.</summary>
    const int FINE_BELOW = 30;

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
            var letter = new Letter(own, glyph, character, markup.Color) { Advance = character == '\n' ? 0 : own.Advance(glyph) };
            if (evenDigits && char.IsBetween((char)character, '0', '9'))
            {
                letter.Shift = (own.DigitAdvance - letter.Advance) / 2;
                letter.Advance = own.DigitAdvance;
            }
            else if (letters.Count > 0 && letters[^1] is var last && last.Font == own && IsLatin(last.Character) && IsLatin(character))
                CollectionsMarshal.AsSpan(letters)[^1].Advance += own.Kerning(last.Glyph, glyph);
            letters.Add(letter);
        }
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
            if (i > start && MayBreakBetween(span[i - 1].Character, letter.Character))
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
        foreach (ref readonly var letter in Letters[lines[line].Start..lines[line].End])
        {
            var pen = (start.X + letter.X) / pixel;
            var quarter = pixels < FINE_BELOW ? (int)((pen - MathF.Floor(pen)) * 4) : 0;
            var glyph = Glyphs.Get(letter.Font, letter.Glyph, pixels, quarter, edge);
            if (glyph.Size == default)
                continue;
            var corner = new Vector2(pixels < FINE_BELOW ? MathF.Floor(pen) : MathF.Round(pen), baseLine) + glyph.Corner;
            var (top, bottom) = paint.Between(glyph.Corner.Y / pixels, (glyph.Corner.Y + glyph.Size.Y) / pixels, letter);
            quads.Add(new(new(corner.X * pixel, corner.Y * pixel, glyph.Size.X * pixel, glyph.Size.Y * pixel), glyph.Inner, top)
            {
                Marks = QuadMarks.Glyph,
                Half = glyph.Size,
                ColorTo = Quad.Pack(bottom),
            });
        }
    }

    /// <summary>Where the pen stands before a letter, from the start of its line; for cursors.</summary>
    public float PenAt(int index) => index <= 0 || letters.Count == 0 ? 0
        : letters[Math.Min(index, letters.Count) - 1] is var letter ? letter.X + (letter.Advance - letter.Shift) * TextSize : 0;

    static bool IsLatin(int character) => character is > ' ' and < 0x250 and not (>= '0' and <= '9');

    static bool MayBreakBetween(int left, int right) =>
        left is ' ' or '-' || right != ' ' && (left >= 0x2E80 || right >= 0x2E80) && !(right <= char.MaxValue && CLOSING.Contains((char)right));

    public record struct Letter(Font Font, int Glyph, int Character, Color? Color)
    {
        /// <summary>From the start of the line.</summary>
        public float X;

        /// <summary>Both are parts of the text size.</summary>
        public float Advance, Shift;
    }

    public readonly record struct Line(int Start, int End, float Width);
}

/// <summary>The colours of a text at the top and at the bottom of its capitals; letters may have their own.</summary>
readonly record struct LetterPaint(Color Top, Color Bottom, bool HasOwn)
{
    /// <summary>The colours at two heights above the baseline, in parts of the text size.</summary>
    public (Color Top, Color Bottom) Between(float low, float high, in Lettering.Letter letter)
    {
        if (HasOwn && letter.Color is { } own)
            return (own with { A = own.A * Top.A }, own with { A = own.A * Top.A });
        return Top == Bottom ? (Top, Bottom) : (At(high, letter.Font), At(low, letter.Font));
    }

    Color At(float height, Font font) =>
        Bottom.Towards(Top, Math.Clamp((height - font.CapitalBottom) / (font.CapitalTop - font.CapitalBottom), 0, 1));
}
