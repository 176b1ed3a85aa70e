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
            crown.Cylinder(tip, tip + new Vector3(0, .022f, 0), .014f, .014f, new(.95f, .32f, .28f), 6, 0);
        }
        Save("Crown", crown, "Toon/Prop");

        static Vector3 Around(float part, float radius, float height) =>
            new(MathF.Sin(part / Points * MathF.Tau) * radius, height, MathF.Cos(part / Points * MathF.Tau) * radius);

        void Save(string name, Modeller modeller, string shader) =>
            ModelFile.WriteThings(Path.Combine(output, "Model", name + ".glb"), [(name, default, modeller.Mesh, shader)]);
    }
}
