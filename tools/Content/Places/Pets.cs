using System.Numerics;
using Courtlark.Content.Bodies;
using static Courtlark.Content.Bodies.Shapes;

namespace Courtlark.Content.Places;

/// <summary>Sitting animals that look along z: a trunk, on which head and tail move by themselves.</summary>
static class Pets
{
    const float STEP = .018f;

    static readonly Vector3 neck = new(0, .4f, .06f);
    static readonly Vector3 tailRoot = new(0, .09f, -.17f);
    static readonly Vector3 dark = Modeller.Hex("#241C33");

    /// <param name="Pale">Chest, paws and face.</param>
    /// <param name="Ears">A half of them, at x > 0.</param>
    sealed record Look(string Name, string Coat, string Pale, string Collar, Func<Vector3, float> Ears, Func<Vector3, float> Tail, float Nose);

    static readonly Look[] looks =
    [
        new("Dog", "#D98A3D", "#FFF1DC", "#E8323C",
            p => Egg(p, new(.108f, .5f, .05f), new(.03f, .085f, .05f)),
            p => Limb(p, tailRoot, new(0, .26f, -.27f), .034f, .02f), .085f),
        new("Cat", "#5B5A78", "#EDE8F5", "#1FB7A6",
            p => Limb(p, new(.06f, .57f, .055f), new(.082f, .68f, .05f), .042f, .008f),
            p => Join(Limb(p, tailRoot, new(.03f, .2f, -.3f), .022f, .02f), Limb(p, new(.03f, .2f, -.3f), new(0, .37f, -.27f), .02f, .018f), .03f), .035f),
    ];

    public static void Write(string output)
    {
        foreach (var look in looks)
            ModelFile.WriteThings(Path.Combine(output, "Model", look.Name + ".glb"),
            [
                ("Trunk", default, Trunk(look), "Toon/Prop"),
                ("Trunk/Head", neck, Head(look), "Toon/Prop"),
                ("Trunk/Tail", tailRoot, Tail(look), "Toon/Prop"),
            ]);
    }

    static Part Trunk(Look look)
    {
        var (coat, pale, collar) = (Modeller.Hex(look.Coat), Modeller.Hex(look.Pale), Modeller.Hex(look.Collar));
        var trunk = new Modeller();
        trunk.Form(Surface.Of(Body, (-.2f, .2f, STEP), (-.01f, .46f, STEP), (-.26f, .24f, STEP)), p =>
            p.Y is > .355f and < .385f ? collar
            : p.Y < .045f || p.Z > .075f && MathF.Abs(p.X) < .055f && p.Y > .13f ? pale
            : coat);
        return trunk.Mesh;

        static float Body(Vector3 p)
        {
            var half = p with { X = MathF.Abs(p.X) };
            var chest = Join(Egg(p, new(0, .15f, -.07f), new(.125f, .145f, .145f)), Limb(p, new(0, .2f, -.03f), neck, .115f, .068f), .08f);
            var foreleg = Join(Limb(half, new(.06f, .26f, .07f), new(.062f, .04f, .1f), .042f, .03f), Egg(half, new(.063f, .026f, .122f), new(.038f, .027f, .052f)), .02f);
            var haunch = Join(Egg(half, new(.115f, .1f, -.04f), new(.055f, .095f, .1f)), Egg(half, new(.125f, .026f, .06f), new(.035f, .026f, .06f)), .03f);
            return Join(Join(chest, foreleg, .03f), haunch, .025f);
        }
    }

    static Part Head(Look look)
    {
        var (coat, pale) = (Modeller.Hex(look.Coat), Modeller.Hex(look.Pale));
        var head = new Modeller { Origin = neck };
        var tip = new Vector3(0, .485f, .13f + look.Nose);
        head.Form(Surface.Of(Skull, (-.16f, .16f, STEP), (.36f, .7f, STEP), (-.08f, .27f, STEP)), p =>
            p.Z > .12f && p.Y < .515f || MathF.Abs(p.X) < .016f && p.Z > .06f ? pale : coat);
        Dot(tip + new Vector3(0, .02f, .03f), .02f, dark);
        foreach (var side in (float[])[-1, 1])
        {
            Dot(new(side * .045f, .54f, .142f), .021f, dark);
            Dot(new(side * .045f + .007f, .549f, .158f), .007f, Vector3.One);
        }
        return head.Mesh;

        float Skull(Vector3 p)
        {
            var skull = Join(Egg(p, new(0, .52f, .06f), new(.108f, .098f, .1f)), Limb(p, new(0, .49f, .11f), tip, .055f, .036f), .04f);
            return Join(skull, look.Ears(p with { X = MathF.Abs(p.X) }), .02f);
        }

        void Dot(Vector3 middle, float radius, Vector3 color) => head.Round(middle, _ => radius, _ => color, 6, line: 0);
    }

    static Part Tail(Look look)
    {
        var tail = new Modeller { Origin = tailRoot };
        var (coat, pale) = (Modeller.Hex(look.Coat), Modeller.Hex(look.Pale));
        tail.Form(Surface.Of(look.Tail, (-.06f, .09f, STEP), (.04f, .41f, STEP), (-.34f, -.12f, STEP)), p => p.Y > .3f || p.Z < -.265f ? pale : coat);
        return tail.Mesh;
    }
}
