using System.Numerics;
using static System.MathF;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Bodies;

/// <summary>What somebody wears on the head besides the headband. It keeps its colour in both teams.</summary>
/// <param name="Name">As hair lines of looks.txt call it; the value there is its colour.</param>
/// <param name="Step">How fine the grid has to be: no part may be thinner than two steps.</param>
sealed record Headgear(string Name, Func<Vector3, float> Shape, float Step, Vector3 Low, Vector3 High)
{
    static readonly Vector3 low = new(-.15f, 1.76f, -.24f), high = new(.15f, 2.02f, .24f);

    public static readonly Headgear[] All =
    [
        new("cap", p => Cap(p, 1), .0095f, low, high),
        new("backcap", p => Cap(p, -1), .0095f, low, high),
        new("beanie", Beanie, .0100f, low, high),
        new("scarf", Scarf, .0095f, low, high),
        new("phones", Phones, .0080f, new(-.16f, 1.72f, -.08f), new(.16f, 2.01f, .07f)),
        new("glasses", p => Glasses(p, false), .0045f, new(-.125f, 1.74f, -.04f), new(.125f, 1.84f, .15f)),
        new("earrings", p => Earring(Anatomy.Left(p)), .0045f, new(-.135f, 1.69f, -.04f), new(.135f, 1.78f, .03f)),
        new("shades", p => Glasses(p, true), .0045f, new(-.125f, 1.74f, -.04f), new(.125f, 1.84f, .15f)),
    ];

    /// <summary>The skull, swollen, above a line that falls to the back.</summary>
    static float Dome(Vector3 p, float thick, float rim, float slope) =>
        Common(Egg(p, Anatomy.Skull, Anatomy.SkullRadii + new Vector3(thick)), rim + slope * p.Z - p.Y, .008f);

    /// <param name="ahead">1 with the peak over the eyes, -1 with it in the neck.</param>
    static float Cap(Vector3 p, int ahead)
    {
        var d = Dome(p, .018f, 1.862f, .10f);
        d = Join(d, Ball(p, new(0, 1.955f, -.014f), .010f), .01f);
        var peak = p - new Vector3(0, 1.868f + .010f * ahead, .118f * ahead - .014f);
        peak.Y += 2.4f * peak.X * peak.X + .16f * ahead * peak.Z;
        return Join(d, Common(Egg(peak, Vector3.Zero, new(.086f, .0135f, .096f)), -.02f - peak.Z * ahead, .01f), .010f);
    }

    /// <summary>Pulled low, with a folded rim.</summary>
    static float Beanie(Vector3 p)
    {
        var d = Common(Egg(p, new(0, 1.852f, -.020f), new(.116f, .122f, .134f)), 1.856f + .16f * p.Z - p.Y, .008f);
        var rim = Common(Egg(p, Anatomy.Skull, Anatomy.SkullRadii + new Vector3(.026f)), Abs(p.Y - 1.872f - .16f * p.Z) - .020f, .012f);
        return Join(d, rim, .006f) + .0016f * Sin(Atan2(p.X, p.Z) * 34);
    }

    /// <summary>Tied in the neck, with two loose ends.</summary>
    static float Scarf(Vector3 p)
    {
        var d = Dome(p, .014f, 1.866f, .26f) + .0020f * Sin(p.Y * 150 + p.X * 30);
        d = Join(d, Ball(p, new(0, 1.838f, -.142f), .020f), .01f);
        d = Join(d, Limb(p, new(0, 1.838f, -.142f), new(.042f, 1.782f, -.176f), .013f, .017f), .006f);
        return Join(d, Limb(p, new(0, 1.838f, -.142f), new(-.034f, 1.792f, -.186f), .013f, .016f), .006f);
    }

    static float Phones(Vector3 p)
    {
        var left = Anatomy.Left(p);
        var up = new Vector2(p.X, p.Y - 1.838f);
        var bow = Common(new Vector2((up / new Vector2(1, 1.02f)).Length() - .122f, p.Z + .012f).Length() - .0125f, -.02f - up.Y, .004f);
        var cup = Join(Egg(left, new(.117f, 1.792f, -.012f), new(.021f, .041f, .037f)), Egg(left, new(.130f, 1.792f, -.012f), new(.014f, .029f, .026f)), .006f);
        return Join(bow, cup, .008f);
    }

    static float Glasses(Vector3 p, bool isDark)
    {
        var left = Anatomy.Left(p);
        // Bent around the face.
        var q = new Vector3(left.X - .0395f, p.Y - 1.7885f, p.Z - .117f + 5.2f * left.X * left.X);
        var lens = new Vector2(q.X, q.Y * 1.12f).Length() - .0275f;
        var d = isDark ? Common(lens - .002f, Abs(q.Z) - .0050f, .004f) : new Vector2(lens, q.Z).Length() - .0050f;
        d = Join(d, Limb(left, new(0, 1.797f, .121f), new(.016f, 1.795f, .118f), .0050f, .0050f), .003f);
        return Join(d, Limb(left, new(.066f, 1.796f, .096f), new(.107f, 1.804f, -.012f), .0055f, .0055f), .003f);
    }

    static float Earring(Vector3 left)
    {
        var q = left - new Vector3(.112f, 1.728f, -.008f);
        return new Vector2(new Vector2(q.Y, q.Z).Length() - .0235f, q.X).Length() - .0052f;
    }
}
