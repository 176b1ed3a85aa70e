using System.Numerics;
using static System.MathF;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Bodies;

enum Mouth
{ Calm, Grin, Shout }

enum Beard
{ None, Full, Goatee }

/// <summary>Paints a face on a head that has hardly any features. Units are metres on the plane of the face, x to its left.</summary>
sealed record Face(Vector3 Skin, Vector3 Hair)
{
    const float EDGE = .0011f;

    /// <summary>The middle of an eye. The shader Toon/Face, which moves lids and brows, has the same numbers.</summary>
    const float EYE_X = .0425f, EYE_Y = 1.7870f;

    public Vector3 Iris { get; init; } = new(.32f, .20f, .12f);
    public Mouth Mouth { get; init; }
    public Beard Beard { get; init; }
    public bool IsWoman { get; init; }

    /// <summary>0 friendly, 1 angry.</summary>
    public float Temper { get; init; } = .5f;

    /// <summary>How far the eyes are open, and how far their outer corners lie above the inner ones, 0 to 1.</summary>
    public float Open { get; init; } = 1;
    public float Slant { get; init; } = .4f;

    /// <summary>How thick the brows are, how broad the nose, how full the lips; 1 is the middle.</summary>
    public float Brows { get; init; } = 1;
    public float Nose { get; init; } = 1;
    public float Lips { get; init; } = 1;

    public bool HasFreckles { get; init; }

    /// <summary>How much hair colour the shaved skin has: 0 none.</summary>
    public float Scalp { get; init; } = 1;

    Vector3 Dark => Skin * new Vector3(.30f, .16f, .17f);
    Vector3 Middle => Skin * new Vector3(.74f, .53f, .50f);
    Vector3 Brow => Hair * float.Lerp(.85f, .52f, Hair.Y);

    /// <summary>Side: along the head from the middle of the face, as <see cref="HeadMap"/> unrolls it.</summary>
    public void Paint(Pixel pixel, float side, float y)
    {
        pixel.Color = Skin;
        var isSpare = HeadMap.IsSpare(ref y);
        var z = HeadMap.Depth(side);
        if (Scalp > 0 && !HeadMap.IsEar(side, y))
            pixel.Cover(Bodies.Hair.HairLine(z) - y, Vector3.Lerp(Skin * .62f, Hair, Scalp), .0016f);
        if (Abs(side) > HeadMap.FaceEnds)
            return;
        PaintBeard(pixel, side, y);
        if (IsWoman)
            pixel.Cover(Stroke(side, y, .056f, 1.752f, .062f, 1.755f, .010f, .010f), Skin * new Vector3(1, .70f, .66f), .010f, .35f);
        if (HasFreckles)
            PaintFreckles(pixel, side, y);
        PaintEye(pixel, side, y);
        PaintBrow(pixel, side, y);
        PaintNose(pixel, side, y);
        if (!isSpare)
            PaintMouth(pixel, side, y);
    }

    void PaintBeard(Pixel pixel, float x, float y)
    {
        if (Beard == Beard.None || HeadMap.IsEar(x, y))
            return;
        var side = Abs(x);
        // From the lip over the cheek up to the hair, with a few tips.
        var tips = .0022f * Abs(Sin(side * 210 + 1));
        var cheek = y - 1.7160f - 20 * Pow(Max(0, side - .030f), 2) - tips;
        var lip = Max(Abs(y - 1.7335f + .30f * side) - .0062f + .05f * side, side - .036f);
        var d = Beard == Beard.Full
            ? Min(Max(cheek, .0128f - new Vector2(side * .40f, y - 1.7130f).Length()), lip)
            : Min(Min(Stroke(x, y, 0, 1.6880f, .0160f, 1.6910f, .0135f, .0105f), lip), Stroke(x, y, .0345f, 1.7240f, .0270f, 1.6930f, .0042f, .0060f));
        pixel.Cover(d, Vector3.Lerp(Skin, Hair, .45f), .0060f, .8f);
        pixel.Cover(d + .0032f, Hair * float.Lerp(.86f, 1, Hair.X), .0030f);
    }

    void PaintFreckles(Pixel pixel, float x, float y)
    {
        for (var i = 0; i < 9; i++)
        {
            var spot = new Vector2(.012f + .0062f * i, 1.7595f + .0065f * Sin(i * 2.4f));
            pixel.Cover((new Vector2(Abs(x), y) - spot).Length() - .0021f, Middle, EDGE, .8f);
        }
    }

    void PaintEye(Pixel pixel, float x, float y)
    {
        const float iris = .0162f;
        float width = IsWoman ? .0302f : .0292f, high = (IsWoman ? .0238f : .0216f) * Open, low = .0150f * (.5f + .5f * Open);
        var across = (Abs(x) - EYE_X) / width;
        var up = y - EYE_Y - (Abs(x) - EYE_X) * (.04f + .26f * Slant);
        var frown = Temper * .0045f * Max(0, .25f - across);
        float top = high * (1 - Pow(Abs(across), 2.6f)) - frown, bottom = -low * (1 - Pow(Abs(across), 2.3f));
        var eye = Max(Max(up - top, bottom - up), (Abs(across) - 1) * width) * .85f;
        pixel.Cover(eye, new(1, .995f, .985f), EDGE);
        pixel.Cover(Max(eye, top - up - .0042f), new(.76f, .76f, .86f), EDGE);

        // Big eyes that look a little inwards, each with one bright point on the same side.
        float lookX = x - Sign(x) * (EYE_X - .0018f), lookY = y - EYE_Y - .0022f;
        var fromPupil = Sqrt(lookX * lookX + lookY * lookY);
        pixel.Cover(Max(eye, fromPupil - iris), Iris * .26f, EDGE);
        pixel.Cover(Max(eye, fromPupil - iris + .0022f), lookY > -.0035f ? Iris * .80f : Iris * 1.55f + new Vector3(.04f), EDGE);
        pixel.Cover(Max(eye, fromPupil - .0082f), new(.05f, .04f, .06f), EDGE);
        pixel.Cover(Max(eye, new Vector2(lookX + .0052f, lookY - .0052f).Length() - .0047f), Vector3.One, EDGE);

        var lashes = new Vector3(.08f, .045f, .065f);
        if (across is > -1 and < 1.25f)
        {
            var thick = (IsWoman ? .0046f : .0036f) * Shapes.Part(across * .45f + .60f);
            var lid = high * (1 - Pow(Min(1, Abs(across)), 2.6f)) - frown + Max(0, across - 1) * (IsWoman ? .020f : .004f);
            pixel.Cover(Abs(up - lid - thick * .5f) - thick * (across > 1 ? (1.25f - across) / .25f : 1), lashes, EDGE);
        }
        if (across is > -.35f and < .98f)
            pixel.Cover(Abs(up - bottom) - .0011f * Shapes.Part((across + .35f) * 2), Dark, EDGE);
    }

    /// <summary>Two strokes with a corner.</summary>
    void PaintBrow(Pixel pixel, float x, float y)
    {
        const float outer = 1.8360f;
        float inner = 1.8310f - Temper * .0110f, thick = Brows * (IsWoman ? .72f : 1);
        pixel.Cover(Math.Min(Stroke(x, y, .0150f, inner, .0500f, outer, .0066f * thick, .0054f * thick),
            Stroke(x, y, .0500f, outer, .0725f, outer - .0140f + .0095f * Slant, .0054f * thick, .0014f)), Brow, EDGE);
    }

    void PaintNose(Pixel pixel, float x, float y)
    {
        var side = Abs(x);
        // The shade below the tip, a flat bow from wing to wing, and its light.
        var half = .0150f * Nose;
        var bow = y - 1.7500f - 14 * x * x;
        pixel.Cover(Max(Max(bow, 1.7438f + 34 * x * x - y), side - half), Middle * .92f, EDGE);
        pixel.Cover(Stroke(x, y, .0050f * Nose, 1.7488f, .0105f * Nose, 1.7502f, .0016f, .0022f), Dark, EDGE);
        pixel.Cover(new Vector2(x + .002f, (y - 1.7660f) * .8f).Length() - .0042f * Nose, Vector3.Min(Vector3.One, Skin * 1.16f + new Vector3(.03f)), .0022f, .7f);
    }

    void PaintMouth(Pixel pixel, float x, float y)
    {
        const float half = .0325f;
        var side = Abs(x);
        var teeth = new Vector3(.98f, .97f, .96f);
        var lip = Skin * (IsWoman ? new Vector3(.90f, .40f, .43f) : new Vector3(.84f, .56f, .54f));
        switch (Mouth)
        {
            case Mouth.Calm:
                var line = 1.7145f + x * .07f + 7.5f * x * x;
                var fullness = Shapes.Part(1 - x * x / (half * half * .72f));
                pixel.Cover(Max(Max(line - y - .0088f * Lips * Sqrt(fullness), y - line), side - half * .85f), lip, EDGE, IsWoman ? 1 : .75f);
                if (IsWoman)
                    pixel.Cover(Max(Max(y - line - .0058f * Lips * fullness * (.75f + 14 * Min(side, .012f)), line - y), side - half * .85f), lip * .86f, EDGE);
                pixel.Cover(Max(Abs(y - line) - .0025f * (1.25f - side / half * .45f), side - half), Dark * .8f, EDGE);
                break;
            case Mouth.Grin:
                float top = y - 1.7195f - 8 * x * x, bottom = y - 1.7020f - 17 * x * x;
                var open = Max(Max(top, -bottom), side - half - .001f);
                pixel.Cover(open - .0020f, IsWoman ? lip * .8f : Dark * .8f, EDGE);
                pixel.Cover(open, teeth, EDGE);
                pixel.Cover(Max(open, bottom - .0030f), new(.62f, .22f, .22f), EDGE);
                break;
            default:
                float above = y - 1.7225f + 3 * x * x, below = y - 1.6945f - 14 * x * x;
                var wide = Max(Max(above, -below), side - .0205f);
                pixel.Cover(wide - .0020f, Dark * .8f, EDGE);
                pixel.Cover(wide, new(.40f, .10f, .12f), EDGE);
                pixel.Cover(Max(wide, -above - .0062f), teeth, EDGE);
                pixel.Cover(Max(wide, below - .0075f + 8 * x * x), new(.86f, .38f, .36f), EDGE);
                break;
        }
    }

    /// <summary>A line on both sides of the face that grows thinner or thicker.</summary>
    static float Stroke(float x, float y, float x0, float y0, float x1, float y1, float radius0, float radius1) =>
        Limb(new(Abs(x), y, 0), new(x0, y0, 0), new(x1, y1, 0), radius0, radius1);
}

/// <summary>
/// Unrolls a head onto its texture: the face as seen from the front, the rest in narrow margins. Above it, the area around
/// the mouth is repeated without the mouth: from there the shader Toon/Face takes the skin or beard on which it draws another one.
/// </summary>
static class HeadMap
{
    public const float FaceEnds = .0968f;
    const float BOTTOM = 1.62f, TOP = 1.945f, SPARE = .2565f, ALL = .38f, WIDEST = .0965f, DEEP = .115f, BACK = -.014f, MARGIN = .06f;

    public static Vector2 Uv(Vector3 p, Vector3 middle)
    {
        // The ears have the colour of the cheeks.
        if (Math.Abs(p.X) > WIDEST + .0008f && p.Y < 1.83f)
            p = new(Math.Sign(p.X) * .074f, 1.776f, 0);
        var side = middle.Z > BACK ? Math.Clamp(p.X, -WIDEST, WIDEST) : Math.Sign(middle.X) * (WIDEST + Math.Max(0, BACK - p.Z));
        var far = Math.Abs(side) - FaceEnds;
        var u = far <= 0 ? side / FaceEnds * (.5f - MARGIN) : Math.Sign(side) * (.5f - MARGIN + far / .15f * MARGIN);
        return new(.5f + u, (Math.Clamp(p.Y, BOTTOM, TOP - .002f) - BOTTOM) / ALL);
    }

    /// <summary>What a place on the texture shows: along the head from the middle of the face, and the height.</summary>
    public static (float Side, float Y) Place(float u, float v)
    {
        u -= .5f;
        var far = Math.Abs(u) - (.5f - MARGIN);
        var side = far <= 0 ? u / (.5f - MARGIN) * FaceEnds : Math.Sign(u) * (FaceEnds + far / MARGIN * .15f);
        return (side, BOTTOM + v * ALL);
    }

    /// <summary>Whether this height is in the repeated area around the mouth; if so, it becomes the height in the face.</summary>
    public static bool IsSpare(ref float y)
    {
        if (y < TOP)
            return false;
        y -= SPARE;
        return true;
    }

    /// <summary>The ears stand out at the widest place.</summary>
    public static bool IsEar(float side, float y) => Math.Abs(side) is > .0945f and < .0975f && y is > 1.745f and < 1.826f;

    public static float Depth(float side) => Math.Abs(side) < WIDEST
        ? BACK + DEEP * Sqrt(1 - side * side / (WIDEST * WIDEST))
        : BACK + WIDEST - Math.Abs(side);
}
