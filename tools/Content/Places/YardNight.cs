/*
 * Builds what shines in the yard at night as one mesh and writes it to Model/YardNight.glb. Write
 * makes a single Modeller and passes it to the yard's own lights and then to the helpers below,
 * which add their shapes to it and return nothing. So the mesh has to be read last, when all of
 * them are done. A helper places its parts by offsets from the point it is given; the stall and
 * the drink machines stand on y = 0 there and face -Z.
 */
using System.Numerics;
using Courtlark.Content.Bodies;
using static Courtlark.Content.Places.Modeller;

namespace Courtlark.Content.Places;

/// <summary>What is lit on Lantern Hill only by night: the lamps over the mural, a noodle stall, two drink machines, bulbs in the trees.</summary>
static class YardNight
{
    static readonly Vector3 navy = Hex("#2B2E55"), cream = Hex("#FFE9C4"), red = Hex("#C2453C"), wood = Hex("#9A6448"), warm = Hex("#FFB660");

    public static void Write(string output)
    {
        var m = new Modeller();
        Yard.AddLights(m);
        foreach (var x in (float[])[-10.2f, -6.8f, -3.4f, 3.4f, 6.8f, 10.2f])
            AddWallLamp(m, new(x, 4.05f, Yard.MURAL), -Vector3.UnitZ);
        foreach (var z in (float[])[3, 9, 15])
        {
            AddWallLamp(m, new(Yard.LEFT_WALL, 4.25f, z), Vector3.UnitX);
            AddWallLamp(m, new(Yard.RIGHT_WALL, 4.25f, z), -Vector3.UnitX);
        }
        AddStall(m, new(11.7f, 0, 19.1f));
        AddDrinks(m, new(-10.95f, 0, 18.7f), Hex("#3E8FA8"));
        AddDrinks(m, new(-9.95f, 0, 18.7f), Hex("#D8DCEC"));
        foreach (var (middle, size) in Yard.CrownsBehind)
            AddBulbs(m, middle, size);
        ModelFile.WriteThings(Path.Combine(output, "Model", "YardNight.glb"), [("Lights", default, m.Mesh, "Toon/Prop")]);
    }

    /// <summary>The shaders of the walls paint its light.</summary>
    static void AddWallLamp(Modeller m, Vector3 foot, Vector3 outward)
    {
        // outward must have length 1, because the arm reaches 0.65 along it. A foot at height 4.05
        // gets its head at 4.35.
        var head = foot + outward * 0.65f + new Vector3(0, 0.3f, 0);
        m.Cylinder(foot, head, 0.025f, 0.025f, navy, 4, line: 0.5f, closed: false);
        m.Cylinder(head - new Vector3(0, 0.17f, 0), head + new Vector3(0, 0.06f, 0), 0.2f, 0.05f, navy, line: 0.6f, closed: false);
        // The glowing part spans 0.21 to 0.16 below the head and the shade ends at 0.17, so 0.04
        // of it shows underneath.
        m.Cylinder(head - new Vector3(0, 0.21f, 0), head - new Vector3(0, 0.16f, 0), 0.1f, 0.15f, Hex("#FFF0C8"), 8, line: 0, shine: 1);
    }

    /// <summary>Noodles until late. It looks towards the court.</summary>
    static void AddStall(Modeller m, Vector3 at)
    {
        const float Half = 1.3f, Front = -0.75f, Back = 0.7f;
        // Boxes take a middle and half sizes: this one fills heights 0 to 0.96, and the slab on it
        // starts at 0.955, so no gap opens.
        m.Box(at + new Vector3(0, 0.48f, -0.35f), new(Half - 0.08f, 0.48f, 0.25f), wood);
        m.Box(at + new Vector3(0, 0.99f, -0.42f), new(Half, 0.035f, 0.36f), cream, line: 0.7f, shine: 0.3f);
        m.Box(at + new Vector3(0, 1.7f, Back), new(Half - 0.06f, 0.85f, 0.03f), warm, line: 0, shine: 0.85f);
        // Bowls on a shelf stand dark before the light.
        m.Box(at + new Vector3(0, 1.62f, Back - 0.12f), new(Half - 0.06f, 0.02f, 0.09f), wood, line: 0);
        for (var i = 0; i < 7; i++)
            m.Cylinder(at + new Vector3(i * 0.33f - 1, 1.64f, Back - 0.12f), at + new Vector3(i * 0.33f - 1, 1.75f + i % 3 * 0.04f, Back - 0.12f), 0.06f, 0.1f, i % 2 == 0 ? red : Hex("#4F6FA0"), 8, line: 0, closed: false);
        // The posts end just under the sloping awning: the cloth is at about 2.40 over the front
        // ones and 2.76 over the back ones.
        foreach (var x in (float[])[-Half, Half])
            foreach (var (z, top) in ((float, float)[])[(Front, 2.36f), (Back, 2.7f)])
                m.Cylinder(at + new Vector3(x, 0, z), at + new Vector3(x, top, z), 0.035f, 0.035f, wood, 6, line: 0.6f);
        // The pot, with its rim.
        m.Cylinder(at + new Vector3(0.75f, 1.02f, -0.35f), at + new Vector3(0.75f, 1.3f, -0.35f), 0.18f, 0.2f, Hex("#2F7F86"), 12, line: 0.7f);
        m.Cylinder(at + new Vector3(0.75f, 1.29f, -0.35f), at + new Vector3(0.75f, 1.32f, -0.35f), 0.215f, 0.215f, cream, 12, line: 0.7f, closed: false);

        // The awning: stripes that hang over at the front.
        const int Stripes = 8;
        // (1.3 + 0.14) * 2 / 8 = 0.36, so the stripes run from -1.44 to 1.44.
        const float Width = (Half + 0.14f) * 2 / Stripes;
        for (var i = 0; i < Stripes; i++)
        {
            var color = i % 2 == 0 ? red : cream;
            var left = at + new Vector3(i * Width - Half - 0.14f, 0, 0);
            Vector3 right = left + new Vector3(Width, 0, 0), edge = new(0, 2.34f, Front - 0.25f), ridge = new(0, 2.78f, Back + 0.1f);
            m.Quad(left + edge, right + edge, right + ridge, left + ridge, color);
            // The same corners in reverse order make a face that looks the other way, so the cloth
            // has two sides. The product with warm tints this one, component by component.
            m.Quad(left + ridge, right + ridge, right + edge, left + edge, color * warm);
            m.Box(left + edge + new Vector3(Width / 2, -0.1f, 0), new(Width / 2, 0.1f, 0.012f), color, line: 0.5f, shine: 0.55f);
        }
        foreach (var x in (float[])[-1.16f, 1.16f])
        {
            var lantern = at + new Vector3(x, 1.9f, Front - 0.12f);
            // Five radii for four rings: a ring ends as wide as the next begins, so the outline
            // has no steps. The rings span -0.17 to 0.17, and the caps overlap their open ends.
            float[] radii = [0.08f, 0.125f, 0.14f, 0.125f, 0.08f];
            for (var ring = 0; ring < 4; ring++)
                m.Cylinder(lantern + new Vector3(0, ring * 0.085f - 0.17f, 0), lantern + new Vector3(0, ring * 0.085f - 0.085f, 0), radii[ring], radii[ring + 1], Hex("#F0503C"), line: 0.6f, closed: false, shine: 0.8f);
            foreach (var y in (float[])[-0.18f, 0.18f])
                m.Cylinder(lantern + new Vector3(0, y - 0.02f, 0), lantern + new Vector3(0, y + 0.02f, 0), 0.085f, 0.085f, navy, line: 0.5f);
        }
    }

    static void AddDrinks(Modeller m, Vector3 at, Vector3 color)
    {
        m.Box(at + new Vector3(0, 0.95f, 0), new(0.46f, 0.95f, 0.35f), color);
        m.Box(at + new Vector3(0, 1.28f, -0.36f), new(0.38f, 0.5f, 0.015f), Hex("#C4F2FF"), line: 0, shine: 1);
        m.Box(at + new Vector3(0, 0.42f, -0.36f), new(0.3f, 0.12f, 0.015f), navy, line: 0);
        Vector3[] drinks = [Hex("#3FA7A0"), Hex("#E0574A"), Hex("#5A6FD0"), Hex("#F0C24A")];
        // i % 4 is the column and i / 4, in whole numbers, the row. The row also shifts the
        // colours by one: i = 5 takes drinks[2] and stands above i = 1 with drinks[1], so no
        // column repeats a colour.
        for (var i = 0; i < 12; i++)
            m.Box(at + new Vector3(i % 4 * 0.18f - 0.27f, 0.95f + i / 4 * 0.31f, -0.39f), new(0.05f, 0.1f, 0.02f), drinks[(i + i / 4) % 4], line: 0, shine: 0.8f);
    }

    /// <summary>Winds bulbs round the crown of a tree.</summary>
    static void AddBulbs(Modeller m, Vector3 middle, float size)
    {
        const int Count = 34;
        for (var i = 0; i < Count; i++)
        {
            // Dividing by Count - 1 makes the last bulb land on 0.75. Heights within 1 keep the
            // root below real; the winding is 1.36 wide in the middle and about 0.9 at both ends,
            // before size is applied.
            var height = 1.5f * i / (Count - 1) - 0.75f;
            var outward = 1.36f * MathF.Sqrt(1 - height * height);
            // A step of 0.74 radians is about 42 degrees, so 33 steps wind nearly four times
            // round.
            var (sin, cos) = MathF.SinCos(i * 0.74f);
            var place = middle + size * new Vector3(cos * outward, height * 1.1f, sin * outward);
            m.Cylinder(place, place - Vector3.UnitY * 0.08f, 0.03f, 0.045f, warm, 4, line: 0, closed: false, shine: 1);
        }
    }
}
