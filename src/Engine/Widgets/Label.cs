using System.Numerics;

namespace Courtlark.Engine;

/// <summary>A text, with "[FFAE00]gold[-]" and &lt;color=#FFAE00&gt;gold&lt;/color&gt;.</summary>
public sealed class Label : Widget
{
    /// <summary>Below this size, in pixels, a glyph may stand on quarters of a pixel, so that words stay even.</summary>
    const int FineBelow = 30;
    const int LargestGlyph = 400;

    readonly Lettering lettering = new();
    bool isRead, isArranged, isMeasuring;
    int glyphVersion = -1;

    [Setting] public string Text { get; set => Reread(ref field, value ?? ""); } = "";

    /// <summary>Null: the system's.</summary>
    [Setting] public Font? Font { get; set => Reread(ref field, value); }

    /// <summary>The height of a line.</summary>
    [Setting] public int Size { get; set => Rearrange(ref field, value); } = 24;
    [Setting] public Align Align { get; set => Rearrange(ref field, value); }
    [Setting] public Overflow Overflow { get; set => Rearrange(ref field, value); }

    /// <summary>Between letters.</summary>
    [Setting] public float Spacing { get; set => Rearrange(ref field, value); }

    /// <summary>All digits are as wide as the widest: for clocks.</summary>
    [Setting] public bool EvenDigits { get; set => Reread(ref field, value); }
    [Setting] public Edging Edging { get; set => Change(ref field, value); }
    [Setting] public Color EdgeColor { get; set => Change(ref field, value); } = Color.Bytes(14, 10, 34, 150);

    /// <summary>The colour at the foot of the letters; unset: the same.</summary>
    [Setting] public Color ColorTo { get; set => Change(ref field, value); }

    public Vector2 TextSize
    {
        get
        {
            Measure();
            return lettering.Size;
        }
    }

    /// <summary>Shows brackets as they are: people type them.</summary>
    internal bool IsPlain { get; set => Reread(ref field, value); }

    internal override Texture? Source => Glyphs.Page;
    internal Lettering Lettering
    {
        get
        {
            Measure();
            return lettering;
        }
    }

    /// <summary>Pixels for each unit, where the label is shown.</summary>
    internal float Sharpness { get; private set; }

    /// <summary>Where the first line's pen starts: left, and the base line.</summary>
    internal Vector2 PenStart
    {
        get
        {
            Measure();
            return StartOf(0);
        }
    }

    internal void Sharpen()
    {
        var wanted = SharpnessHere;
        if (wanted <= Sharpness * 1.05f && wanted >= Sharpness * 0.6f)
            return;
        // Some more than needed, so that it holds for a while.
        Sharpness = wanted * 1.25f;
        Stale();
    }

    float SharpnessHere
    {
        get
        {
            var camera = Camera.Main ?? Painter.Cameras.Find(Sees);
            return camera is null ? 1 : camera.PixelsPerMetre(Object.Position) * new Vector3(Object.ToWorld.M21, Object.ToWorld.M22, Object.ToWorld.M23).Length();

            bool Sees(Camera camera) => (camera.Sees & 1 << Object.Layer) != 0;
        }
    }

    private protected override void Measure()
    {
        if (glyphVersion != Glyphs.Version)
        {
            glyphVersion = Glyphs.Version;
            Stale();
        }
        if (isArranged || isMeasuring)
            return;
        isMeasuring = true;
        if (!isRead)
            lettering.Read(Text, Font, EvenDigits, IsPlain);
        isRead = isArranged = true;
        Arrange();
        Stale();
        isMeasuring = false;
    }

    private protected override void ChangeSize(ref int side, int value)
    {
        if (side == value)
            return;
        base.ChangeSize(ref side, value);
        isArranged &= isMeasuring;
    }

    private protected override void Build(List<Quad> quads)
    {
        if (Object.GetAbove<InterfaceRoot>() is { } root)
            Sharpness = root.PixelsPerUnit;
        else if (Sharpness == 0)
            Sharpness = SharpnessHere;
        var size = Math.Clamp((int)MathF.Round(lettering.TextSize * Sharpness), 1, LargestGlyph);
        // A glyph larger than the largest is drawn that large and stretched.
        var pixel = lettering.TextSize / size;
        var drop = lettering.TextSize * 0.045f;
        if (Edging == Edging.Shadow)
            Write(quads, size, pixel, 0, new(drop / 2, -drop));
        if (Edging == Edging.Outline)
        {
            var edge = (int)MathF.Round((1 + lettering.TextSize / 40) / pixel * 2);
            Write(quads, size, pixel, edge, new(0, -drop));
            Write(quads, size, pixel, edge, default);
        }
        Write(quads, size, pixel, -1, default);
    }

    void Arrange()
    {
        switch (Overflow)
        {
            case Overflow.Free:
                lettering.Arrange(Size, Spacing, float.MaxValue);
                Take((int)MathF.Ceiling(lettering.Size.X), (int)lettering.Size.Y);
                break;
            case Overflow.Wrap:
                lettering.Arrange(Size, Spacing, OwnWidth);
                Take(OwnWidth, (int)lettering.Size.Y);
                break;
            case Overflow.Cut:
                lettering.Arrange(Size, Spacing, OwnHeight >= Size * 2 ? OwnWidth : float.MaxValue);
                lettering.Cut(OwnWidth, OwnHeight);
                break;
            case Overflow.Shrink:
                Shrink();
                break;
        }
    }

    void Shrink()
    {
        for (float size = Size; ; size -= 1)
        {
            var (width, height) = (OwnWidth, MathF.Max(OwnHeight, 1));
            lettering.Arrange(size, Spacing * size / Size, height >= size * 2 ? width : float.MaxValue);
            if (size <= 4 || lettering.Size.X <= width + 0.5f && lettering.Size.Y <= MathF.Max(height, size))
                return;
        }
    }

    /// <summary>An edge of -1 writes the letters themselves, one of 0 or more what lies behind them.</summary>
    void Write(List<Quad> quads, int size, float pixel, int edge, Vector2 shift)
    {
        var (top, bottom) = (Color, ColorTo == default ? Color : ColorTo);
        for (var i = 0; i < lettering.Lines.Length; i++)
        {
            var line = lettering.Lines[i];
            var start = StartOf(i) + shift;
            var baseLine = MathF.Round(start.Y / pixel);
            foreach (ref readonly var letter in lettering.Letters[line.Start..line.End])
            {
                var pen = (start.X + letter.X) / pixel;
                var quarter = size < FineBelow ? (int)((pen - MathF.Floor(pen)) * 4) : 0;
                var glyph = Glyphs.Get(letter.Font, letter.Glyph, size, quarter, Math.Max(edge, 0));
                if (glyph.Size == default)
                    continue;
                var corner = new Vector2(size < FineBelow ? MathF.Floor(pen) : MathF.Round(pen), baseLine) + glyph.Corner;
                var quad = new Quad(new(corner.X * pixel, corner.Y * pixel, glyph.Size.X * pixel, glyph.Size.Y * pixel), glyph.Inner, EdgeColor)
                {
                    Marks = QuadMarks.Glyph,
                    Half = glyph.Size,
                };
                if (edge < 0 && letter.Color is { } own)
                    quad.Color = quad.ColorTo = Quad.Pack(own with { A = own.A * Color.A });
                else if (edge < 0 && top != bottom)
                {
                    quad.Color = Quad.Pack(At(glyph.Corner.Y + glyph.Size.Y, letter.Font));
                    quad.ColorTo = Quad.Pack(At(glyph.Corner.Y, letter.Font));
                }
                else if (edge < 0)
                    quad.Color = quad.ColorTo = Quad.Pack(top);
                quads.Add(quad);
            }
        }

        Color At(float height, Font font)
        {
            var part = Math.Clamp((height / size - font.CapitalBottom) / (font.CapitalTop - font.CapitalBottom), 0, 1);
            return bottom.Towards(top, part);
        }
    }

    /// <summary>Capitals stand in the middle of their line.</summary>
    Vector2 StartOf(int line)
    {
        var area = Area;
        var pivot = Pivot.Part();
        var size = lettering.TextSize;
        var part = Align switch { Align.Left => 0, Align.Right => 1, Align.Center => 0.5f, _ => pivot.X };
        var free = new Vector2(area.Width - (line < lettering.Lines.Length ? lettering.Lines[line].Width : 0), area.Height - lettering.Size.Y);
        var top = area.Top - free.Y * (1 - pivot.Y);
        var font = Font ?? SystemFonts.Default;
        var capitals = font is null ? 0.3f : (font.CapitalBottom + font.CapitalTop) / 2;
        return new(area.X + free.X * part, top - (line + 0.5f + capitals) * size);
    }

    void Reread<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isRead = isArranged = false;
    }

    void Rearrange<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        isArranged = false;
    }
}

public enum Align
{
    /// <summary>As the pivot says.</summary>
    Pivot,
    Left, Center, Right,
}

public enum Overflow
{ Free, Shrink, Cut, Wrap }
public enum Edging
{ None, Shadow, Outline }
