using System.Numerics;
using Courtlark.Content.Bodies;
using static Courtlark.Content.Places.Dock;
using static Courtlark.Content.Places.Modeller;

namespace Courtlark.Content.Places;

/// <summary>What is seen from Dock 9 across the water.</summary>
static class Harbour
{
    const float WATER = -1.3f;

    /// <summary>A tug close by, a trawler, and cranes against the sky.</summary>
    public static Part Mesh()
    {
        var m = new Modeller();
        AddTug(m, new(9.3f, WATER, 29));
        AddTrawler(m, new(87, WATER, 72));
        m.Box(new(4, WATER + 0.7f, 138), new(85, 0.8f, 14), Hex("#5A6A8C"), line: 0);
        AddCrane(m, new(-43, WATER, 132), -1, false);
        AddCrane(m, new(-19, WATER, 146), -1, true);
        AddCrane(m, new(24, WATER, 138), 1, false);
        AddCrane(m, new(47, WATER, 128), 1, true);
        return m.Mesh;
    }

    /// <summary>Lies across the view, its bow at the left.</summary>
    static void AddTug(Modeller m, Vector3 at)
    {
        // Half the deck's width at places along the hull, from the bow on, and how high it lies.
        (float Along, float Half, float Height)[] ribs = [(-4.2f, 0.05f, 2.3f), (-3.4f, 0.9f, 2), (-2, 1.45f, 1.7f), (0.5f, 1.55f, 1.45f), (3, 1.45f, 1.45f), (3.9f, 1, 1.5f)];
        for (var i = 0; i + 1 < ribs.Length; i++)
        {
            Vector3 a = Side(i, 0), b = Side(i + 1, 0), c = Side(i + 1, 1), d = Side(i, 1);
            m.Quad(a, b, c, d, navy);
            Vector3 lower = new(0, -0.42f, -0.02f), upper = new(0, -0.2f, -0.02f);
            m.Quad(d + lower, c + lower, c + upper, d + upper, white);
            m.Quad(d, c, c with { Z = 2 * at.Z - c.Z }, d with { Z = 2 * at.Z - d.Z }, Hex("#8A6A5E"));
        }
        m.Box(at + new Vector3(0.4f, 2.2f, 0), new(1.5f, 0.75f, 0.95f), white);
        m.Box(at + new Vector3(0.4f, 2.88f, 0), new(1.62f, 0.05f, 1.05f), navy, line: 0.6f);
        for (var i = 0; i < 3; i++)
            m.Cylinder(at + new Vector3(-0.4f + i * 0.75f, 2.3f, -0.94f), at + new Vector3(-0.4f + i * 0.75f, 2.3f, -0.98f), 0.17f, 0.17f, i == 1 ? lit : slate, 12, line: 0.7f, shine: i == 1 ? 0.8f : 0);
        m.Box(at + new Vector3(-0.1f, 3.55f, 0), new(0.85f, 0.62f, 0.8f), white);
        m.Box(at + new Vector3(-0.1f, 3.7f, -0.8f), new(0.68f, 0.24f, 0.03f), lit, line: 0.5f, shine: 0.8f);
        m.Box(at + new Vector3(-0.1f, 4.23f, 0), new(1, 0.07f, 0.95f), navy);
        m.Cylinder(at + new Vector3(1.5f, 2.9f, 0), at + new Vector3(1.6f, 4.3f, 0), 0.34f, 0.3f, wine, 12);
        m.Cylinder(at + new Vector3(-0.1f, 4.2f, 0), at + new Vector3(-0.1f, 5.8f, 0), 0.04f, 0.03f, navy, 6);
        for (var i = 0; i < 4; i++)
            m.Cylinder(at + new Vector3(-2 + i * 1.4f, 0.95f, -1.6f), at + new Vector3(-2 + i * 1.4f, 0.95f, -1.75f), 0.3f, 0.3f, rubber);

        // What the water mirrors of the hull, torn by waves.
        for (var i = 0; i < 14; i++)
        {
            Vector3 far = at + new Vector3(-4 + i * 0.55f, 0.02f, -1.1f), near = far - (1.5f + 0.9f * MathF.Sin(i * 2.2f)) * Vector3.UnitZ, aside = 0.55f * Vector3.UnitX;
            m.Quad(near, near + aside, far + aside, far, Hex("#27436A"));
        }

        Vector3 Side(int rib, float up) =>
            at + new Vector3(ribs[rib].Along * (0.9f + 0.1f * up), ribs[rib].Height * up, -ribs[rib].Half * (0.75f + 0.25f * up));
    }

    /// <summary>Comes home against the sun, its nets hung up.</summary>
    static void AddTrawler(Modeller m, Vector3 at)
    {
        Vector3 along = Vector3.Normalize(new(-0.62f, 0, 0.78f)), up = Vector3.UnitY;
        var color = Hex("#4A5478");
        foreach (var (from, to, low, high) in ((float, float, float, float)[])[(-5.5f, 4, 0, 1.7f), (4, 6.5f, 0.5f, 2.3f)])
            m.Cylinder(at + along * from + up * (low + high) / 2, at + along * to + up * (low + high) / 2, (high - low) / 2, (high - low) / 2 * (from > 0 ? 0.3f : 1), color, 6, line: 0);
        m.Box(at + along * 1.6f + up * 2.7f, new(1.1f, 1.1f, 1.1f), color, line: 0);
        m.Box(at + along * 1.6f + up * 4, new(1.4f, 0.12f, 1.4f), color, line: 0);
        Beam(3.6f, 1, 3.6f, 8.5f, 0.1f);
        Beam(-3.2f, 1, -3.2f, 7, 0.1f);
        Beam(-3.2f, 2.4f, -7.4f, 6.2f, 0.08f);
        Beam(3.6f, 8.2f, -3.2f, 6.8f, 0.035f);
        Beam(-3.2f, 6.8f, -7.4f, 6.2f, 0.035f);
        Beam(3.6f, 8.2f, 6.4f, 2.2f, 0.035f);

        void Beam(float from, float low, float to, float high, float thick) => m.Cylinder(at + along * from + up * low, at + along * to + up * high, thick, thick, color, 4, line: 0, closed: false);
    }

    /// <summary>A gantry that lifts containers off ships. Its boom reaches to one side, or up while no ship is there.</summary>
    static void AddCrane(Modeller m, Vector3 at, float towards, bool raised)
    {
        var color = Hex("#42557F");
        var (tip, halfWay) = raised ? (new Vector3(18, 39, 0), new Vector3(12, 31, 0)) : (new Vector3(27, 20, 0), new Vector3(15, 20, 0));
        Vector3 top = new(2.5f, 30, 0), arm = new(5, 20, 0);
        foreach (var x in (float[])[-5, 5])
        {
            foreach (var z in (float[])[-4, 4])
                Beam(new(x, 0, z), new(x * 0.9f, 20, z), 0.55f);
            Beam(new(x, 8, -4), new(x, 8, 4), 0.4f);
        }
        Beam(new(-5, 8, -4), new(5, 8, -4), 0.45f);
        Beam(new(-14, 20, 0), arm, 0.85f);
        Beam(arm, tip, 0.75f);
        Beam(arm, top, 0.45f);
        Beam(new(-5, 20, 0), top, 0.4f);
        foreach (var end in (Vector3[])[tip, halfWay, new(-13, 20, 0)])
            Beam(top, end, 0.17f);
        m.Box(at + new Vector3(-9 * towards, 22, 0), new(3, 1.7f, 1.6f), color, line: 0);

        void Beam(Vector3 from, Vector3 to, float thick) =>
            m.Cylinder(at + from * new Vector3(towards, 1, 1), at + to * new Vector3(towards, 1, 1), thick, thick, color, 4, line: 0, closed: false);
    }

    /// <summary>Side by side, eight metres from one to the next, with open wings; the shader lets them fly.</summary>
    public static Part Gulls()
    {
        var m = new Modeller();
        for (var i = -2; i <= 2; i++)
        {
            Vector3 at = new(i * 8, 0, 0);
            m.Cylinder(at + new Vector3(0, 0, -0.42f), at, 0.02f, 0.1f, white, 6, line: 0, closed: false);
            m.Cylinder(at, at + new Vector3(0, 0.02f, 0.34f), 0.1f, 0.03f, white, 6, line: 0, closed: false);
            foreach (var side in (float[])[-1, 1])
            {
                AddWing(m, at, side, 0, 0.5f, 0.15f, 0.13f, white);
                AddWing(m, at, side, 0.5f, 1, 0.13f, 0.03f, Hex("#8C96AC"));
            }
        }
        return m.Mesh;
    }

    /// <summary>A part of a wing, from one distance to another, both seen from above and below.</summary>
    static void AddWing(Modeller m, Vector3 at, float side, float from, float to, float widthFrom, float widthTo, Vector3 color)
    {
        Vector3 a = at + new Vector3(side * from, 0, -widthFrom), b = at + new Vector3(side * to, 0, -widthTo - 0.1f * to);
        Vector3 c = b with { Z = widthTo - 0.1f * to }, d = a with { Z = widthFrom };
        m.Quad(a, b, c, d, color);
        m.Quad(d, c, b, a, color);
    }
}
