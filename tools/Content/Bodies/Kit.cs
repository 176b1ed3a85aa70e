using System.Numerics;
using static System.MathF;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Bodies;

/// <summary>Colours, stripes, word and number of clothes, painted on their textures.</summary>
sealed record Kit(Vector3 Main, Vector3 Trim)
{
    /// <summary>On the texture's lowest rows everything is white, for pieces that have only a colour.</summary>
    public static readonly Vector2 White = new(.5f, .004f);
    const float WHITE_ROWS = .012f;

    const float HALF = .26f, LOW = .86f, HIGH = 1.64f;

    public Vector3 Panel { get; init; } = Trim;
    public Vector3 Letters { get; init; } = Vector3.One;
    public string Word { get; init; } = "";
    public string Number { get; init; } = "";

    /// <summary>Vertical stripes instead of panels at the sides.</summary>
    public bool IsStriped { get; init; }

    /// <summary>Broad stripes around the body.</summary>
    public bool IsHooped { get; init; }

    /// <summary>What shows below an open jacket.</summary>
    public Vector3? Below { get; init; }

    /// <summary>Front on the left half, back on the right one.</summary>
    public static Vector2 UpperUv(Vector3 p, Vector3 middle)
    {
        var across = Part((p.X + HALF) / (2 * HALF)) * .498f + .001f;
        return new(middle.Z >= 0 ? across : 1 - across, Math.Clamp((p.Y - LOW) / (HIGH - LOW), .03f, 1));
    }

    public Painting PaintUpper() => Painting.Paint(1024, 512, (pixel, u, v) =>
    {
        if (v < WHITE_ROWS)
            return;
        var isBack = u >= .5f;
        var x = ((isBack ? 1 - u : u) / .5f * 2 - 1) * HALF;
        var y = LOW + v * (HIGH - LOW);
        var side = Abs(x);
        pixel.Color = Main;
        if (IsStriped)
            pixel.Cover(Abs(side % .06f - .03f) - .004f, Trim, .0012f);
        if (IsHooped)
            pixel.Cover(Abs(y % .12f - .06f) - .028f, Trim, .0012f);
        var panel = .122f + .030f * Rise(1.32f, 1, y) + .085f * Rise(1.19f, 1.37f, y);
        pixel.Cover(panel - side, Panel, .0012f);
        if (Panel != Main)
            pixel.Cover(Abs(side - panel) - .0032f, Letters, .0012f);
        if (Below is { } below && !isBack)
        {
            pixel.Cover(side - .056f, Trim, .0012f);
            pixel.Cover(side - .048f, below, .0012f);
        }
        // Sleeves begin where the shirt's own width ends.
        if (y > 1.2f)
            pixel.Cover(.236f - side, Panel, .0012f);

        // Read from outside: the body's left is the reader's right.
        var at = new Vector2(isBack ? -x : x, y);
        if (isBack)
        {
            Write(Word, 1.405f, .030f, .085f);
            Write(Number, 1.270f, .150f, .085f);
        }
        else
        {
            Write(Word, 1.315f, .032f, .085f);
            Write(Number, 1.215f, .100f, .085f);
        }

        void Write(string text, float height, float size, float thick)
        {
            if (text == "")
                return;
            var d = Lettering.Distance(text, at, new(0, height), size, thick);
            pixel.Cover(d - .0036f, Trim, .0012f);
            pixel.Cover(d, Letters, .0012f);
        }
    });

    /// <summary>From the outside of the leg to its inside, and down.</summary>
    public static Vector2 LowerUv(Vector3 q) => new(Math.Clamp(Abs(Atan2(q.Z, q.Y)) / PI, .01f, .99f), Math.Clamp(1 - q.X, .03f, 1));

    public Painting PaintLower() => Painting.Paint(256, 512, (pixel, u, v) =>
    {
        if (v < WHITE_ROWS)
            return;
        var (around, down) = (u * PI, 1 - v);
        pixel.Color = Main;
        var wide = .26f + .22f * Rise(.05f, .40f, down);
        // Without a pale line around it, which bent knees would tear into splinters, and only from below the shirt.
        pixel.Cover(Max((around - wide) * .1f, .17f - down), Panel, .0015f);
    });

    /// <summary>The shoe seen from the side; soles on the upper half of the texture.</summary>
    public static Vector2 ShoeUv(Vector3 q) => new(Part((q.Z + .13f) / .40f), .03f + Part(q.Y / .22f) * .46f);
    public static Vector2 SoleUv(Vector3 q) => new(Part((q.Z + .13f) / .40f), .52f + Part((q.Y + .01f) / .08f) * .46f);

    public Painting PaintShoe() => Painting.Paint(240, 240, (pixel, u, v) =>
    {
        if (v < WHITE_ROWS)
            return;
        var z = u * .40f - .13f;
        if (v > .505f)
        {
            var height = (v - .52f) / .46f * .08f - .01f;
            pixel.Color = Letters;
            pixel.Cover(Abs(height - .0135f) - .0035f, Trim, .002f);
            pixel.Cover(height - .0055f - .016f * Rise(.12f, .235f, z), Trim * .5f, .002f);
            return;
        }
        var y = (v - .03f) / .46f * .22f;
        pixel.Color = Main;
        pixel.Cover(Max(.128f + .35f * (y - .05f) - z, y - .060f), Trim, .002f);
        var slanted = z + .62f * y;
        pixel.Cover(Max(Abs(slanted - .070f) - .0085f, Max(.03f - y, y - .094f)), Trim, .002f);
        pixel.Cover(Max(Abs(slanted - .098f) - .0055f, y - .080f), Trim, .002f);
        pixel.Cover(z + .066f - .25f * (y - .05f), Trim, .002f);
    });
}
