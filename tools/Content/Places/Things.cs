using System.Numerics;
using Courtlark.Content.Bodies;

namespace Courtlark.Content.Places;

/// <summary>Small models that templates are made of.</summary>
static class Things
{
    public static void Write(string output)
    {
        var flat = new Modeller();
        flat.Quad(new(-.5f, 0, -.5f), new(.5f, 0, -.5f), new(.5f, 0, .5f), new(-.5f, 0, .5f), Vector3.One);
        Save("Flat", flat, "Unlit/Color");

        var crown = new Modeller();
        const int Points = 7;
        for (var i = 0; i < Points; i++)
        {
            Vector3 gold = new(1, .78f, .24f), a = Around(i, .13f, 0), b = Around(i + 1, .13f, 0), tip = Around(i + .5f, .16f, .15f);
            crown.Quad(a, b, Around(i + 1, .145f, .07f), Around(i, .145f, .07f), gold);
            crown.Cylinder((a + b) / 2 + new Vector3(0, .05f, 0), tip, .032f, .006f, gold, 5);
            crown.Cylinder(tip, tip + new Vector3(0, .022f, 0), .014f, .014f, new(.95f, .32f, .28f), 6, line: 0);
        }
        Save("Crown", crown, "Toon/Prop");

        ModelFile.WriteThings(Path.Combine(output, "Model", "WingedBag.glb"),
        [
            ("Bag", default, Bag(), "Toon/Prop"),
            ("Bag/Left", new(-.09f, .05f, -.06f), Wing(-1), "Toon/Prop"),
            ("Bag/Right", new(.09f, .05f, -.06f), Wing(1), "Toon/Prop"),
        ]);

        static Vector3 Around(float part, float radius, float height) =>
            new(MathF.Sin(part / Points * MathF.Tau) * radius, height, MathF.Cos(part / Points * MathF.Tau) * radius);

        void Save(string name, Modeller modeller, string shader) =>
            ModelFile.WriteThings(Path.Combine(output, "Model", name + ".glb"), [(name, default, modeller.Mesh, shader)]);
    }

    /// <summary>A courier's bag, worn on the back.</summary>
    static Part Bag()
    {
        var m = new Modeller();
        m.Box(new(0, 0, -.04f), new(.09f, .1f, .04f), Modeller.Hex("#2B2350"));
        m.Box(new(0, .055f, -.045f), new(.095f, .05f, .043f), Modeller.Hex("#F5C33B"));
        return m.Mesh;
    }

    /// <summary>A fan of feathers around its joint.</summary>
    static Part Wing(float side)
    {
        const int Feathers = 5;
        var m = new Modeller();
        for (var i = 0; i < Feathers; i++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(48 - i * 17));
            var tip = new Vector3(side * cos, sin, -.3f) * (.42f - i * .05f);
            m.Cylinder(default, tip * .65f, .018f, .042f, Modeller.Hex("#F7F1E6"), 6, closed: false, shine: .4f);
            m.Cylinder(tip * .65f, tip, .042f, .006f, Modeller.Hex("#FFE08A"), 6, closed: false, shine: .4f);
        }
        return m.Mesh;
    }
}
