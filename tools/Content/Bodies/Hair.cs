using System.Numerics;
using static System.MathF;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Bodies;

/// <summary>Shapes of hair by style. Tips have to be thicker than a step of the grid, or they break into splinters.</summary>
static class Hair
{
    /// <summary>Given to the shader as the distance to a cut, which hair doesn't have, so that it draws small curls instead of straight locks.</summary>
    public const float CURLY = .5f;

    public static Func<Vector3, float> Style(string name) => name switch
    {
        "crop" => p => Cap(p, .007f),
        "curls" => Curls,
        "fringe" => Fringe,
        "swept" => Swept,
        "afro" => Afro,
        "ponytail" => Ponytail,
        "locs" => Locs,
        "knot" => Knot,
        "bob" => Bob,
        "braids" => Braids,
        "flattop" => Flattop,
        "mohawk" => Mohawk,
        "puffs" => Puffs,
        "plait" => Plait,
        "long" => Long,
        "spikes" => Spikes,
        "ring" => Ring,
        "mullet" => Mullet,
        "bald" => _ => 1,
        _ => throw new FormatException($"there is no hair style '{name}'; there are crop, curls, fringe, swept, afro, ponytail, locs, knot, bob, braids, flattop, mohawk, puffs, plait, long, spikes, ring, mullet, bald"),
    };

    /// <summary>Short hair that rises out of the skin without an edge; below it, painted hair goes on to the hair line.</summary>
    static float Cap(Vector3 p, float thick)
    {
        const float below = .010f;
        return Egg(p, Anatomy.Skull, Anatomy.SkullRadii + new Vector3((thick + below) * Rise(0, .026f, p.Y - HairLine(p.Z)) - below));
    }

    /// <summary>Low in the neck, down to the ears, up at the temples, high at the forehead.</summary>
    public static float HairLine(float z) => 1.748f + .022f * Rise(-.040f, 0, z) + .094f * Rise(.008f, .060f, z) + .024f * Rise(.050f, .098f, z);

    /// <summary>Locks that are pulled from the hair line to a place at the back.</summary>
    static float Combed(Vector3 p, float d, Vector3 to)
    {
        for (var i = 0; i < 7; i++)
        {
            var angle = (i - 3) * .42f;
            var root = OnSkull(new(Sin(angle), .52f, Cos(angle)));
            var top = OnSkull(new(Sin(angle) * .62f, 1, Cos(angle) * .40f));
            d = Join(d, Min(Limb(p, root, top, .0060f, .0145f), Limb(p, top, to, .0145f, .0150f)), .005f);
        }
        return d;
    }

    static Vector3 OnSkull(Vector3 way, float size = 1) => Anatomy.Skull + Vector3.Normalize(way) * Anatomy.SkullRadii * size;

    static float Curls(Vector3 p)
    {
        var d = Join(Egg(p, new(0, 1.918f, -.006f), new(.090f, .062f, .108f)), Egg(p, new(0, 1.945f, .018f), new(.080f, .046f, .086f)), .03f);
        var q = p * 46;
        d -= .008f * Sin(q.X) * Sin(q.Y * 1.1f + q.X * .4f) * Sin(q.Z);
        return Common(d, 1.878f - .12f * Max(0, -(p.Z + .02f)) - p.Y, .01f);
    }

    /// <summary>Thick locks in three rows, each bent once, to the back and to one side.</summary>
    static float Swept(Vector3 p)
    {
        var d = Common(Egg(p, Anatomy.Skull, new(.1035f, .113f, .1225f)), float.Lerp(1.876f, 1.906f, Rise(-.02f, .07f, p.Z)) - p.Y, .010f);
        for (var i = 0; i < 14; i++)
        {
            var (row, place) = (Math.Min(i / 5, 2), i % 5);
            var across = place / (row < 2 ? 4f : 3f) * 2 - 1;
            var ahead = row == 0 ? .064f : row == 1 ? .002f : -.062f;
            var wobble = Sin(i * 2.7f);
            var height = (row == 0 ? .052f : row == 1 ? .060f : .046f) * (1 + .18f * wobble);
            var root = new Vector3(across * .062f, 1.922f - .022f * across * across - (row == 2 ? .010f : 0), ahead - .020f * across * across);
            var bend = root + new Vector3(across * .020f + .012f, height * .80f, .026f - .012f * row);
            var tip = root + new Vector3(across * .040f + .032f + .010f * wobble, height * (row == 2 ? .62f : 1.05f) - .010f * Abs(across), -.022f - .014f * row);
            d = Join(d, Min(Limb(p, root - new Vector3(0, .014f, 0), bend, .029f, .0245f), Limb(p, bend, tip, .0245f, .0100f)), .010f);
        }
        return d;
    }

    static float Afro(Vector3 p)
    {
        var d = Egg(p, new(0, 1.895f, -.030f), new(.168f, .150f, .160f));
        var q = p * 52;
        d -= .0065f * Sin(q.X + Sin(q.Y)) * Sin(q.Y * 1.07f) * Sin(q.Z + .5f * Sin(q.X));
        d = Common(d, -Egg(p, new(0, 1.775f, .115f), new(.098f, .108f, .125f)), .02f);
        return Common(d, -Brick(p, new(0, 1.69f, 0), new(.2f, .06f, .2f), .01f), .02f);
    }

    /// <summary>Parted above one eye: long locks to the other temple, short ones to the near one.</summary>
    static float Fringe(Vector3 p)
    {
        var d = Cap(p, .013f);
        var part = new Vector3(.036f, 1.928f, .062f);
        for (var i = 0; i < 3; i++)
        {
            var bend = OnSkull(new(-.22f - .22f * i, .62f + .02f * i, .95f - .20f * i), 1.05f);
            var tip = OnSkull(new(-.86f - .06f * i, .26f - .16f * i, .66f - .26f * i), 1.07f);
            d = Join(d, Min(Limb(p, part, bend, .018f, .0200f), Limb(p, bend, tip, .0200f, .0095f)), .007f);
        }
        for (var i = 0; i < 2; i++)
            d = Join(d, Limb(p, part, OnSkull(new(.86f + .06f * i, .30f - .26f * i, .56f - .24f * i), 1.07f), .019f, .0095f), .007f);
        return d;
    }

    static float Ponytail(Vector3 p)
    {
        var d = Combed(p, Cap(p, .012f), new(0, 1.930f, -.100f));
        // A loose lock before each ear.
        var (left, bend) = (Anatomy.Left(p), new Vector3(.101f, 1.805f, .040f));
        d = Join(d, Min(Limb(left, new(.080f, 1.868f, .040f), bend, .0105f, .0120f), Limb(left, bend, new(.088f, 1.742f, .052f), .0120f, .0080f)), .006f);
        d = Join(d, Ball(p, new(0, 1.925f, -.118f), .034f), .014f);
        d = Join(d, Limb(p, new(0, 1.935f, -.135f), new(0, 1.880f, -.215f), .030f, .042f), .02f);
        return Join(d, Limb(p, new(0, 1.880f, -.215f), new(0, 1.690f, -.235f), .042f, .009f), .03f);
    }

    static float Locs(Vector3 p)
    {
        var d = Cap(p, .012f);
        for (var i = 0; i < 13; i++)
        {
            var angle = (i - 6) / 6f * 2.05f;
            var root = new Vector3(Sin(angle) * .094f, 1.850f, -Cos(angle) * .110f - .012f);
            var bend = new Vector3(root.X * 1.22f, 1.765f, root.Z * 1.18f);
            var tip = new Vector3(root.X * 1.20f, 1.672f + .018f * Sin(i * 2.1f), root.Z * 1.16f);
            d = Join(d, Min(Limb(p, root, bend, .017f, .0165f), Limb(p, bend, tip, .0165f, .012f)), .006f);
        }
        for (var i = 0; i < 5; i++)
        {
            var across = (i - 2) / 2f;
            d = Join(d, Limb(p, new(across * .062f, 1.925f, .050f - .02f * across * across), new(across * .030f, 1.952f, -.070f), .018f, .018f), .008f);
        }
        return Join(d, Ball(p, new(0, 1.960f, -.085f), .036f), .012f);
    }

    static float Knot(Vector3 p)
    {
        var knot = new Vector3(0, 1.968f, -.060f);
        return Join(Combed(p, Cap(p, .010f), knot), Ball(p, knot, .040f) - .0030f * Sin(p.X * 130 + p.Y * 60), .010f);
    }

    static float Bob(Vector3 p)
    {
        var d = Fringe(p);
        var left = Anatomy.Left(p);
        d = Join(d, Limb(left, new(.085f, 1.840f, -.020f), new(.096f, 1.725f, .012f), .030f, .020f), .03f);
        return Join(d, Egg(p, new(0, 1.780f, -.075f), new(.104f, .090f, .062f)), .03f);
    }

    /// <summary>Rows over the skull that end in two short plaits.</summary>
    static float Braids(Vector3 p)
    {
        var d = Cap(p, .010f);
        d -= .0045f * Abs(Cos(p.X * 88)) * Rise(1.80f, 1.86f, p.Y);
        var left = Anatomy.Left(p);
        for (var i = 0; i < 6; i++)
            d = Join(d, Ball(left, new(.058f + .004f * i, 1.775f - .026f * i, -.112f - .004f * i), .021f - .001f * i), .006f);
        return d;
    }

    /// <summary>Shaved at the sides, level on top.</summary>
    static float Flattop(Vector3 p)
    {
        var wide = .080f + .16f * Math.Max(0, p.Y - 1.90f);
        var box = Brick(p, new(0, 1.930f, -.012f), new(wide, .076f, wide + .014f), .022f);
        box = Common(box, HairLine(p.Z) - .004f - p.Y, .01f);
        var q = p * 90;
        return Join(Cap(p, .007f), box - .0025f * Sin(q.X) * Sin(q.Y) * Sin(q.Z), .012f);
    }

    /// <summary>A comb of thick tips from the forehead to the neck; the sides are shaved.</summary>
    static float Mohawk(Vector3 p)
    {
        var d = 9f;
        for (var i = 0; i < 9; i++)
        {
            var angle = .72f - i * .33f;
            var way = new Vector3(0, Cos(angle), Sin(angle));
            var root = Anatomy.Skull + way * (Anatomy.SkullRadii - new Vector3(.012f));
            var length = .088f - .0065f * Abs(i - 3);
            d = Join(d, Limb(p * new Vector3(1.15f, 1, 1), root, root + (way + new Vector3(0, .1f, -.22f)) * length, .030f, .0125f), .010f);
        }
        return d;
    }

    static float Puffs(Vector3 p)
    {
        var q = p * 62;
        var puff = Ball(Anatomy.Left(p), new(.092f, 1.944f, -.040f), .066f) - .0020f * Sin(q.X + Sin(q.Y)) * Sin(q.Y * 1.07f) * Sin(q.Z);
        return Join(Cap(p, .010f) + .003f * Part(1 - Abs(p.X) / .006f), puff, .010f);
    }

    /// <summary>One thick plait that leaves the crown and hangs down the back.</summary>
    static float Plait(Vector3 p)
    {
        var d = Combed(p, Cap(p, .011f), new(0, 1.935f, -.075f));
        d = Join(d, Limb(p, new(0, 1.930f, -.075f), new(0, 1.985f, -.110f), .036f, .030f), .014f);
        for (var i = 0; i < 14; i++)
        {
            // Up and over, then down.
            var t = i / 13f;
            var (y, z) = (2.000f - .02f * Cos(t * 4) - .52f * Max(0, t - .10f), -.120f - .115f * Sin(Min(1, t * 2.2f) * PI / 2) + .02f * t);
            d = Join(d, Egg(p, new(i % 2 == 0 ? .010f : -.010f, y, z), new(.036f - .012f * t, .027f, .032f - .010f * t)), .005f);
        }
        return d;
    }

    /// <summary>Loose and parted, over the shoulders.</summary>
    static float Long(Vector3 p)
    {
        var left = Anatomy.Left(p);
        var d = Join(Cap(p, .015f), Egg(p, new(.022f, 1.900f, .066f), new(.070f, .026f, .044f)), .02f);
        d = Join(d, Limb(left, new(.086f, 1.860f, .036f), new(.118f, 1.735f, .030f), .020f, .020f), .02f);
        d = Join(d, Limb(left, new(.118f, 1.735f, .030f), new(.122f, 1.640f, .010f), .020f, .010f), .02f);
        var fall = Egg(p, new(0, 1.735f, -.078f), new(.128f, .150f, .072f));
        return Join(d, fall, .03f) - .0035f * Sin(Atan2(p.X, .02f - p.Z) * 17 + p.Y * 22) * Rise(1.86f, 1.78f, p.Y);
    }

    /// <summary>Short and brushed up above the forehead, long in the neck.</summary>
    static float Mullet(Vector3 p)
    {
        var d = Join(Cap(p, .014f), Egg(p, new(0, 1.938f, .030f), new(.076f, .036f, .066f)), .025f);
        d = Join(d, Egg(p, new(0, 1.745f, -.112f), new(.088f, .135f, .046f)), .025f);
        return d - .0035f * Sin(Atan2(p.X, .02f - p.Z) * 17 + p.Y * 22) * Rise(1.86f, 1.78f, p.Y);
    }

    static float Spikes(Vector3 p)
    {
        var d = Cap(p, .012f);
        for (var i = 0; i < 17; i++)
        {
            // Evenly over the upper half of the skull.
            var (height, around) = (1 - i / 17f * .80f, i * 2.39996f);
            var flat = Sqrt(1 - height * height);
            var way = new Vector3(flat * Sin(around), height, flat * Cos(around));
            if (way is { Z: > .45f, Y: < .55f })
                continue;
            var root = Anatomy.Skull + way * (Anatomy.SkullRadii - new Vector3(.008f));
            d = Join(d, Limb(p, root, root + (way + new Vector3(.10f, .30f, .12f)) * .066f, .031f, .0105f), .008f);
        }
        return d;
    }

    /// <summary>The ring of hair around a bald head.</summary>
    static float Ring(Vector3 p) => Common(Cap(p, .013f), p.Y - 1.846f - .08f * Max(0, -p.Z), .012f);

    /// <summary>Beards too thick to be painted.</summary>
    public static float Beard(Vector3 p, string name)
    {
        var left = Anatomy.Left(p);
        var d = Join(Limb(left, new(.004f, 1.7345f, .1160f), new(.030f, 1.7270f, .1060f), .0105f, .0110f), Limb(left, new(.030f, 1.7270f, .1060f), new(.043f, 1.7020f, .0880f), .0110f, .0065f), .006f);
        if (name == "walrus")
            return d;
        // From ear to ear, longest below the chin.
        d = Join(d, Limb(left, new(.090f, 1.775f, .004f), new(.064f, 1.712f, .040f), .014f, .024f), .012f);
        d = Join(d, Limb(left, new(.064f, 1.712f, .040f), new(.014f, 1.668f, .082f), .024f, .032f), .014f);
        return Join(d, Ball(left, new(0, 1.648f, .080f), .030f), .02f) - .003f * Sin(p.X * 150) * Sin(p.Y * 60 + p.X * 40);
    }
}
