using System.Numerics;
using static System.MathF;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Bodies;

enum Mouth
{ Calm, Grin, Shout }

enum Beard
{ None, Full, Goatee }

/// <summary>A face is painted on a head that has hardly any features. Metres on the plane of the face, x to its left.</summary>
sealed record Face(Vector3 Skin, Vector3 Hair)
{
    const float EDGE = .0011f;

    public Vector3 Iris { get; init; } = new(.32f, .20f, .12f);
    public Mouth Mouth { get; init; }
    public Beard Beard { get; init; }
    public bool IsWoman { get; init; }

    /// <summary>0 friendly, 1 angry.</summary>
    public float Temper { get; init; } = .5f;

    public bool HasFreckles { get; init; }

    /// <summary>How much hair colour the shaved skin has: 0 none.</summary>
    public float Scalp { get; init; } = 1;

    Vector3 Dark => Skin * new Vector3(.34f, .20f, .20f);
    Vector3 Middle => Skin * new Vector3(.72f, .50f, .48f);
    Vector3 Brow => Hair * .75f;

    /// <summary>Side: along the head from the middle of the face, as <see cref="HeadMap"/> unrolls it.</summary>
    public void Paint(Pixel pixel, float side, float y)
    {
        pixel.Color = Skin;
        var z = HeadMap.Depth(side);
        pixel.Cover(Bodies.Hair.HairLine(z) - y, Vector3.Lerp(Skin * .62f, Hair, Scalp), .0016f, Scalp > 0 ? 1 : 0);
        if (Abs(side) > HeadMap.FaceEnds)
            return;
        PaintBeard(pixel, side, y);
        pixel.Cover(Stroke(side, y, .020f, 1.801f, .052f, 1.804f, .0085f, .0060f), Middle, .008f, .38f);
        if (IsWoman)
            pixel.Cover(Stroke(side, y, .056f, 1.760f, .060f, 1.762f, .010f, .010f), Skin * new Vector3(1, .68f, .64f), .012f, .35f);
        if (HasFreckles)
            PaintFreckles(pixel, side, y);
        PaintEye(pixel, side, y);
        PaintBrow(pixel, side, y);
        PaintNose(pixel, side, y);
        PaintMouth(pixel, side, y);
    }

    void PaintBeard(Pixel pixel, float x, float y)
    {
        if (Beard == Beard.None)
            return;
        var side = Abs(x);
        var lip = Max(Abs(y - 1.7295f + .25f * side) - .0041f, side - .032f);
        var d = Beard == Beard.Full
            ? Min(y - 1.688f - 1.05f * Max(0, side - .030f) - 3.4f * Max(0, side - .052f), lip)
            : Min(Min(Max(side - .026f - .25f * (y - 1.68f), y - 1.700f), lip), Max(Abs(side - .0285f) - .0035f, Abs(y - 1.714f) - .018f));
        // Short hairs that grow down and outwards, thinner towards the edge.
        var hairs = .5f + .5f * Sin(x * 820 + Sign(x) * (y - 1.7f) * 260 + 1.7f * Sin(y * 310));
        pixel.Cover(d - .001f, Brow * .9f + Skin * .12f, .012f, .50f + .12f * hairs);
        pixel.Cover(d + .0015f + .003f * hairs, Brow * .8f + Skin * .06f, .009f, .62f);
    }

    void PaintFreckles(Pixel pixel, float x, float y)
    {
        for (var i = 0; i < 11; i++)
        {
            var spot = new Vector2(.010f + .0052f * i, 1.7640f + .0085f * Sin(i * 2.4f));
            pixel.Cover((new Vector2(Abs(x), y) - spot).Length() - .0017f, Middle, EDGE, .75f);
        }
    }

    void PaintEye(Pixel pixel, float x, float y)
    {
        const float middleX = .0385f, middleY = 1.7900f, iris = .0118f;
        float width = IsWoman ? .0262f : .0250f, high = IsWoman ? .0172f : .0142f, low = .0100f;
        var across = (Abs(x) - middleX) / width;
        var up = y - middleY - (Abs(x) - middleX) * (IsWoman ? .20f : .13f);
        var frown = Temper * .0046f * Max(0, .15f - across);
        float top = high * (1 - Pow(Abs(across), 2.5f)) - frown, bottom = -low * (1 - Pow(Abs(across), 2.2f));
        var eye = Max(Max(up - top, bottom - up), (Abs(across) - 1) * width) * .85f;
        pixel.Cover(eye, new(.99f, .98f, .965f), EDGE);
        pixel.Cover(Max(eye, top - up - .0050f), new(.72f, .70f, .80f), EDGE);

        float lookX = x - Sign(x) * (middleX - .0010f) - .0008f, lookY = y - middleY - .0014f;
        var fromPupil = Sqrt(lookX * lookX + lookY * lookY);
        pixel.Cover(Max(eye, fromPupil - iris), Iris * .30f, EDGE);
        pixel.Cover(Max(eye, fromPupil - iris + .0016f), Vector3.Lerp(Iris * 1.9f, Iris * .60f, Shapes.Part((lookY + .008f) / .015f)), EDGE);
        pixel.Cover(Max(eye, fromPupil - .0054f), new(.05f, .04f, .06f), EDGE);
        pixel.Cover(Max(eye, new Vector2(lookX + .0038f, lookY - .0042f).Length() - .0031f), Vector3.One, EDGE);
        pixel.Cover(Max(eye, new Vector2(lookX - .0040f, lookY + .0052f).Length() - .0016f), Vector3.One, EDGE, .75f);

        var lashes = new Vector3(.09f, .05f, .07f);
        var thick = .0018f + .0014f * Shapes.Part(across * .5f + .5f) + (IsWoman ? .0008f : 0);
        if (across is > -1.05f and < 1.20f)
        {
            var lid = high * (1 - Pow(Min(1, Abs(across)), 2.5f)) - frown + Max(0, across - 1) * .006f;
            pixel.Cover(Abs(up - lid - thick * .5f) - thick * (across > 1 ? (1.20f - across) / .20f : 1), lashes, EDGE);
        }
        if (across is > -.55f and < .96f)
            pixel.Cover(Abs(up - bottom) - .00075f, Dark, EDGE, .85f);
        if (across is > -.75f and < .95f)
            pixel.Cover(Abs(up - top - .0068f) - .0006f, Dark, EDGE, .55f);
        if (IsWoman)
            pixel.Cover(Stroke(x, y, middleX + width * .95f, middleY + .0045f, middleX + width * 1.35f, middleY + .0120f, .0013f, .0003f), lashes, EDGE);
    }

    /// <summary>Two strokes with a corner.</summary>
    void PaintBrow(Pixel pixel, float x, float y)
    {
        const float outer = 1.8235f;
        float inner = 1.8185f - Temper * .0090f, thick = IsWoman ? .55f : 1;
        pixel.Cover(Math.Min(Stroke(x, y, .0135f, inner, .0490f, outer, .0052f * thick, .0044f * thick),
            Stroke(x, y, .0490f, outer, .0680f, outer - .0075f, .0044f * thick, .0012f)), Brow, EDGE);
    }

    void PaintNose(Pixel pixel, float x, float y)
    {
        // Shade on one side only.
        if (x > 0)
            pixel.Cover(Stroke(x, y, .0078f, 1.800f, .0110f, 1.764f, .0016f, .0034f), Middle, .0044f, .42f);
        pixel.Cover(Stroke(x, y, 0, 1.7470f, .0075f, 1.7480f, .0030f, .0022f), Middle, .0028f, .65f);
        pixel.Cover(Stroke(x, y, .0052f, 1.7512f, .0108f, 1.7525f, .0013f, .0017f), Dark, EDGE, .90f);
    }

    void PaintMouth(Pixel pixel, float x, float y)
    {
        const float half = .0300f;
        var side = Abs(x);
        var teeth = new Vector3(.97f, .96f, .95f);
        switch (Mouth)
        {
            case Mouth.Calm:
                pixel.Cover(Max(Abs(y - 1.7150f - x * .085f - 6.5f * x * x) - .0019f * (1.2f - side / half * .45f), side - half), Dark * .8f, EDGE);
                var lip = Skin * (IsWoman ? new Vector3(.88f, .42f, .44f) : new Vector3(.88f, .56f, .54f));
                pixel.Cover(Stroke(x, y, 0, 1.7110f, .014f, 1.7128f, IsWoman ? .0042f : .0030f, .0014f), lip, .0024f, IsWoman ? .9f : .45f);
                break;
            case Mouth.Grin:
                float top = y - 1.7175f - 8 * x * x, bottom = y - 1.7030f - 16 * x * x;
                var open = Max(Max(top, -bottom), side - half - .002f);
                pixel.Cover(open - .0011f, Dark * .6f, EDGE);
                pixel.Cover(open, teeth, EDGE);
                pixel.Cover(Max(open, bottom - .0030f), new(.62f, .22f, .22f), EDGE);
                break;
            default:
                float above = y - 1.7225f + 3 * x * x, below = y - 1.6945f - 14 * x * x;
                var wide = Max(Max(above, -below), side - .0205f);
                pixel.Cover(wide - .0013f, Dark * .6f, EDGE);
                pixel.Cover(wide, new(.40f, .10f, .12f), EDGE);
                pixel.Cover(Max(wide, -above - .0062f), teeth, EDGE);
                pixel.Cover(Max(wide, below - .0075f + 8 * x * x), new(.86f, .38f, .36f), EDGE);
                break;
        }
        pixel.Cover(Stroke(x, y, 0, 1.7055f - (Mouth == Mouth.Calm ? 0 : .007f), .0085f, 1.7062f - (Mouth == Mouth.Calm ? 0 : .007f), .0010f, .0004f), Middle, EDGE, .9f);
    }

    /// <summary>A line on both sides of the face that grows thinner or thicker.</summary>
    static float Stroke(float x, float y, float x0, float y0, float x1, float y1, float radius0, float radius1) =>
        Limb(new(Abs(x), y, 0), new(x0, y0, 0), new(x1, y1, 0), radius0, radius1);
}

/// <summary>Unrolls a head onto its texture: the face as seen from the front, the rest in narrow margins.</summary>
static class HeadMap
{
    public const float FaceEnds = .088f;
    const float BOTTOM = 1.60f, TOP = 1.96f, WIDEST = .0965f, DEEP = .115f, BACK = -.014f, MARGIN = .06f;

    public static Vector2 Uv(Vector3 p, Vector3 middle)
    {
        var side = middle.Z > BACK ? Math.Clamp(p.X, -WIDEST, WIDEST) : Math.Sign(middle.X) * (WIDEST + Math.Max(0, BACK - p.Z));
        var far = Math.Abs(side) - FaceEnds;
        var u = far <= 0 ? side / FaceEnds * (.5f - MARGIN) : Math.Sign(side) * (.5f - MARGIN + far / (WIDEST - FaceEnds + .15f) * MARGIN);
        return new(.5f + u, Math.Clamp((p.Y - BOTTOM) / (TOP - BOTTOM), 0, 1));
    }

    /// <summary>What a place on the texture shows: along the head from the middle of the face, and the height.</summary>
    public static (float Side, float Y) Place(float u, float v)
    {
        u -= .5f;
        var far = Math.Abs(u) - (.5f - MARGIN);
        var side = far <= 0 ? u / (.5f - MARGIN) * FaceEnds : Math.Sign(u) * (FaceEnds + far / MARGIN * (WIDEST - FaceEnds + .15f));
        return (side, BOTTOM + v * (TOP - BOTTOM));
    }

    public static float Depth(float side) => Math.Abs(side) < WIDEST
        ? BACK + DEEP * Sqrt(1 - side * side / (WIDEST * WIDEST))
        : BACK + WIDEST - Math.Abs(side);
}
