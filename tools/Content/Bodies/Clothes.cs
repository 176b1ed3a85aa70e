using System.Numerics;
using static System.MathF;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Bodies;

/// <summary>What is worn above the hips: an open shell around the body, cut at the neck, the sleeves and the hem.</summary>
/// <param name="sleeve">How far down the arm it reaches, in metres; 0 leaves the shoulder free.</param>
sealed class Upper(Anatomy body, float sleeve, bool hasHood)
{
    const float HEM = .925f;

    readonly float loose = hasHood ? .020f : sleeve > 0 ? .016f : .013f;

    /// <summary>The shell without its openings.</summary>
    public float Solid(Vector3 p)
    {
        var left = Anatomy.Left(p);
        var waist = .3f + .7f * body.Physique.Waist;
        var d = body.Torso(left) - loose;
        d = Join(d, Egg(left, new(0, 1.12f, .002f), new(.158f * waist, .33f, .120f)), .05f);
        d = Join(d, Limb(left * new Vector3(1, 1, 1.36f), new(0, 1.08f, 0), new(0, .88f, 0), .160f, .202f), .05f);
        if (p.Y < 1.16f)
            d = Join(d, Math.Min(Lower.Shorts(Anatomy.ToLeg(left)), Lower.Seat(left)) - .013f, .03f);
        if (sleeve > 0)
            d = Join(d, Sleeve(Anatomy.ToArm(left)), .03f);
        if (hasHood)
        {
            d = Join(d, Limb(left, new(.085f, 1.560f, -.020f), new(.050f, 1.520f, -.105f), .030f, .040f), .03f);
            d = Join(d, Limb(left, new(.050f, 1.520f, -.105f), new(0, 1.505f, -.125f), .040f, .046f), .02f);
        }
        // Folds: broad ones at the hips, fine slanted ones at the waist.
        var around = Atan2(p.Z, p.X);
        var low = Rise(1.32f, 1, p.Y);
        return d + .0030f * low * Sin(around * 7 + p.Y * 9 + Sin(p.Y * 17) * .8f)
            + .0019f * Sin((p.Y + Abs(p.X) * .55f) * 62 + Sin(around * 3) * 1.5f) * Rise(1.36f, 1.2f, p.Y);
    }

    /// <summary>How far a point is from the nearest opening; below 0 it is cut away.</summary>
    public float Cut(Vector3 p) => Math.Min(Math.Min(NeckCut(p), ArmCut(Anatomy.Left(p))), p.Y - HEM - .012f * Sin(Atan2(p.Z, p.X) * 3));

    float Sleeve(Vector3 q)
    {
        var b = body.Physique.Bulk;
        var wide = hasHood ? Limb(q, new(.02f, 0, 0), new(.60f, 0, 0), .078f * b, .050f) : Limb(q, new(.02f, -.004f, 0), new(.24f, -.006f, 0), .078f * b, .076f * b);
        // Never tighter than the arm in it.
        return Join(wide, body.Arm(q) - loose, .02f) + .0035f * Sin(q.X * 58 + Sin(Atan2(q.Z, q.Y) * 2) * 1.6f) * Rise(.04f, .2f, q.X);
    }

    float NeckCut(Vector3 p) => sleeve > 0
        ? Egg(p, new(0, 1.605f, .022f), new(.080f, .082f, .098f))
        : Egg(p, new(0, 1.600f, .050f), new(.088f, .128f, .120f));

    float ArmCut(Vector3 left)
    {
        if (sleeve <= 0)
        {
            var thick = Math.Max(0, body.Physique.Bulk - 1.08f);
            return Egg(left, new(.272f * (.3f + .7f * body.Physique.Shoulder), 1.440f, -.004f), new(.122f + .09f * thick, .135f, .205f));
        }
        var q = Anatomy.ToArm(left);
        return Math.Max(sleeve - q.X, Sqrt(q.Y * q.Y + q.Z * q.Z) - .13f);
    }
}

/// <summary>Around the neck, with both ends on the shirt.</summary>
sealed class Scarf(Upper shirt)
{
    /// <summary>How high its ends have their own colour.</summary>
    const float FRINGE = 1.31f;

    public float Knot(Vector3 p)
    {
        var around = new Vector2(new Vector2(p.X, p.Z + .010f).Length() - .080f, p.Y - 1.560f + .28f * p.Z).Length() - .034f;
        return Join(around, Common(Strip(p), FRINGE - p.Y, .004f), .01f);
    }

    public float Ends(Vector3 p) => Common(Strip(p), p.Y - FRINGE, .004f);

    float Strip(Vector3 p) =>
        Common(Common(Abs(shirt.Solid(p) - .008f) - .012f, Abs(Abs(p.X) - .056f) - .036f, .008f), Math.Max(Math.Max(1.19f - p.Y, p.Y - 1.52f), -p.Z), .008f);
}

/// <summary>What is worn on the legs.</summary>
/// <param name="length">How far down the leg it reaches, in metres.</param>
sealed class Lower(float length)
{
    bool IsLong => length > .6f;

    /// <summary>In the leg's space, without the opening; both legs and the seat together.</summary>
    public float Solid(Vector3 q)
    {
        var left = Anatomy.Left(Anatomy.FromLeg(q));
        q = Anatomy.ToLeg(left);
        return Join(Math.Max(IsLong ? Joggers(q) : Shorts(q), .004f - left.X), Seat(left), .03f);
    }

    public float Cut(Vector3 p)
    {
        var q = Anatomy.ToLeg(Anatomy.Left(p));
        return length + (IsLong ? 0 : .012f * (q.Z / .1f)) - q.X;
    }

    public static float Seat(Vector3 left) => Egg(left, new(0, 1.03f, -.006f), new(.152f, .13f, .112f));

    public static float Shorts(Vector3 q)
    {
        var around = Atan2(q.Z, q.Y);
        var d = Limb(q, new(-.02f, -.012f, -.006f), new(.46f, .010f, .004f), .092f, .115f);
        d = Join(d, Egg(q, new(.06f, -.008f, -.045f), new(.14f, .088f, .082f)), .04f);
        return d + .0055f * Sin(around * 5 + q.X * 8) * Rise(.08f, .32f, q.X)
            + .003f * Sin(q.X * 70 + Sin(around * 2) * 2) * Rise(.30f, .05f, q.X);
    }

    static float Joggers(Vector3 q)
    {
        var around = Atan2(q.Z, q.Y);
        var d = Limb(q, new(-.02f, -.012f, -.006f), new(.46f, .004f, .006f), .094f, .082f);
        d = Join(d, Egg(q, new(.06f, -.008f, -.045f), new(.14f, .088f, .082f)), .04f);
        d = Join(d, Limb(q, new(.46f, .004f, .006f), new(.90f, 0, -.008f), .082f, .060f), .03f);
        return d + .004f * Sin(q.X * 46 + Sin(around * 2) * 1.8f) * (Rise(.36f, .46f, q.X) * Rise(.62f, .5f, q.X) + Rise(.66f, .84f, q.X));
    }
}

/// <summary>One shoe, around the point of the ground below the ankle.</summary>
/// <param name="collar">How high it reaches, in metres.</param>
sealed class Shoe(float collar)
{
    public float Upper(Vector3 q)
    {
        var d = Limb(q, new(0, .075f, -.050f), new(0, .150f, -.030f), .0465f, .0475f);
        d = Join(d, Limb(q * new Vector3(1, 1.12f, 1), new(.002f, .080f, -.02f), new(.004f, .052f, .135f), .052f, .050f), .03f);
        d = Join(d, Egg(q, new(-.003f, .036f, .165f), new(.053f, .044f, .062f)), .025f);
        d = Join(d, Egg(q, new(0, .045f, -.052f), new(.045f, .06f, .046f)), .02f);
        d = Join(d, Limb(q, new(0, .115f, .034f), new(.001f, collar - .004f, .022f), .020f, .018f), .015f);
        d = Common(d, Outline(q, -.002f), .008f);
        d = Common(d, .026f - q.Y, .004f);
        return Common(d, q.Y - collar - .15f * q.Z, .008f);
    }

    public static float Sole(Vector3 q)
    {
        var y = q.Y - .016f * Rise(.12f, .235f, q.Z) - .006f * Rise(-.06f, -.11f, q.Z);
        return Common(Outline(q, .004f - .03f * Math.Max(0, .018f - y)), Abs(y - .0185f) - .0185f, .008f);
    }

    public static float Laces(Vector3 q)
    {
        var d = 9f;
        for (var i = 0; i < 5; i++)
        {
            var t = i / 4f;
            var middle = new Vector3(0, float.Lerp(.100f, .144f, t), float.Lerp(.108f, .040f, t));
            var half = new Vector3(.026f - .003f * t, -.012f, 0);
            var top = middle + new Vector3(0, .0015f, .004f);
            d = Math.Min(d, Math.Min(Limb(q, middle + half, top, .0052f, .0052f), Limb(q, middle + half with { X = -half.X }, top, .0052f, .0052f)));
        }
        return d;
    }

    /// <summary>The sole seen from above, swollen by so much.</summary>
    static float Outline(Vector3 q, float more)
    {
        q.Y = 0;
        var d = Join(Limb(q, new(.002f, 0, -.052f), new(.006f, 0, .115f), .045f, .056f), Limb(q, new(.004f, 0, .115f), new(-.010f, 0, .178f), .057f, .047f), .02f);
        return d - more;
    }
}
