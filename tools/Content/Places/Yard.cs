using System.Numerics;
using Courtlark.Content.Bodies;
using static Courtlark.Content.Places.Modeller;

namespace Courtlark.Content.Places;

/// <summary>The street court of Lantern Hill.</summary>
static class Yard
{
    const float FENCE = 16.6f, SIDE = 12;

    /// <summary>Where the walls stand: the painted one along z, the others along x.</summary>
    public const float MURAL = 21.6f, LEFT_WALL = -17, RIGHT_WALL = 15.5f;

    /// <summary>The street lamps, one at each side.</summary>
    const float LAMP_SIDE = 8.6f, LAMP_DEPTH = 15.9f;

    static readonly Vector3 steel = Hex("#4A4E6A"), navy = Hex("#2B2E55"), wood = Hex("#9A7C68");

    /// <summary>The lanterns hang from here to both sides, and sway around it.</summary>
    static readonly Vector3 betweenLamps = new(0, 6.2f, LAMP_DEPTH);

    /// <summary>The foot of each, its height compared with a tree of five metres, and its colour.</summary>
    static readonly (Vector3 Foot, float Size, Vector3 Color)[] trees =
    [
        (new(-8.9f, 0, 18.9f), 1.15f, Hex("#6FA85A")), (new(10.2f, 0, 18.6f), 1.25f, Hex("#8FA850")),
        (new(-14.5f, 0, 12.5f), 1.3f, Hex("#5F9E62")), (new(-11.6f, 0, 19.4f), 0.85f, Hex("#4F8F6A")),
    ];

    /// <summary>The crowns behind the court, on both sides of the basket.</summary>
    public static IEnumerable<(Vector3 Middle, float Size)> CrownsBehind => trees.Take(2).Select(tree => (MiddleOfCrown(tree.Foot, tree.Size), tree.Size));

    public static void Write(string output) => ModelFile.WriteThings(Path.Combine(output, "Model", "Yard.glb"),
    [
        ("Floor", default, Street(), "Court/YardFloor"),
        ("Props", default, Props(), "Toon/Prop"),
        ("Lanterns", betweenLamps, Lanterns(), "Toon/Prop"),
        ("Lights", default, Lights(), "Toon/Prop"),
        ("Trees", default, Trees(), "Toon/Prop"),
        ("Roofs", default, Houses(out var walls), "Toon/Prop"),
        ("Houses", default, walls, "Court/House"),
        ("Mural", default, Mural(), "Court/Mural"),
        ("Walls", default, Walls(), "Court/Bricks"),
        ("Fence", default, Wires(), "Court/Fence"),
        ("Sky", default, Surroundings.Sky(), "Court/Sky"),
    ]);

    static Part Street()
    {
        var m = new Modeller();
        m.Quad(new(-45, 0, -18), new(45, 0, -18), new(45, 0, 44), new(-45, 0, 44), Vector3.One);
        return m.Mesh;
    }

    static Part Props()
    {
        var m = new Modeller();
        AddFence(m);
        AddSeats(m);
        AddDrumsAndCrates(m);
        AddLamp(m, -LAMP_SIDE, 1);
        AddLamp(m, LAMP_SIDE, -1);
        return m.Mesh;
    }

    static void AddFence(Modeller m)
    {
        for (var i = -5; i <= 5; i++)
            m.Cylinder(new(i * 2.4f, 0, FENCE), new(i * 2.4f, 3.5f, FENCE), 0.045f, 0.045f, steel, 8, line: 0.7f);
        for (var i = 0; i <= 6; i++)
            m.Cylinder(new(-SIDE, 0, FENCE - i * 2.4f), new(-SIDE, 3.5f, FENCE - i * 2.4f), 0.045f, 0.045f, steel, 8, line: 0.7f);
        foreach (var y in (float[])[0.1f, 1.15f, 3.46f])
            m.Cylinder(new(-SIDE, y, FENCE), new(SIDE, y, FENCE), 0.032f, 0.032f, steel, 6, line: 0.6f);
        foreach (var y in (float[])[1.15f, 3.46f])
            m.Cylinder(new(-SIDE, y, FENCE), new(-SIDE, y, 2), 0.032f, 0.032f, steel, 6, line: 0.6f);
    }

    /// <summary>Steps at the left, a bench with bags and bottles at the right.</summary>
    static void AddSeats(Modeller m)
    {
        for (var row = 0; row < 3; row++)
        {
            m.Box(new(-9.6f - row * 0.75f, 0.42f + row * 0.42f, 9.4f), new(0.24f, 0.035f, 3.6f), wood, line: 0.8f);
            for (var leg = 0; leg < 5; leg++)
                m.Box(new(-9.6f - row * 0.75f, 0.2f + row * 0.21f, 12.7f - leg * 1.65f), new(0.05f, 0.2f + row * 0.21f, 0.05f), steel, line: 0.6f);
        }
        Surroundings.AddBench(m, wood, steel);
        m.Box(new(9.12f, 0.8f, 10), new(0.03f, 0.14f, 1.25f), wood);
        foreach (var z in (float[])[9, 11])
            m.Box(new(9.14f, 0.66f, z), new(0.025f, 0.28f, 0.04f), steel);
        m.Box(new(8.85f, 0.6f, 10.5f), new(0.16f, 0.12f, 0.26f), Hex("#3FA7A0"), 12);
        m.Box(new(8.6f, 0.13f, 8.3f), new(0.18f, 0.13f, 0.3f), navy, -20);
        for (var i = 0; i < 3; i++)
            m.Cylinder(new(8.85f, 0.485f, 9.75f - i * 0.17f), new(8.85f, 0.7f, 9.75f - i * 0.17f), 0.036f, 0.034f, Hex("#BFE3F2"), 8, line: 0.6f);
    }

    static void AddDrumsAndCrates(Modeller m)
    {
        Surroundings.AddDrum(m, new(-5.1f, 0, 16.05f), Hex("#2F8F8B"));
        Surroundings.AddDrum(m, new(5.6f, 0, 16.1f), Hex("#5A6FA0"));
        m.Box(new(6.35f, 0.24f, 16.1f), new(0.3f, 0.24f, 0.24f), Hex("#5E8A86"), 14);
        m.Box(new(6.3f, 0.66f, 16.12f), new(0.25f, 0.18f, 0.22f), Hex("#7A6A94"), -10);
    }

    static void AddLamp(Modeller m, float x, float towards)
    {
        m.Cylinder(new(x, 0, LAMP_DEPTH), new(x, 0.5f, LAMP_DEPTH), 0.13f, 0.11f, navy);
        m.Cylinder(new(x, 0.4f, LAMP_DEPTH), new(x, 6.4f, LAMP_DEPTH), 0.07f, 0.05f, navy);
        m.Cylinder(new(x, 6.3f, LAMP_DEPTH), new(x + towards * 1.3f, 6.75f, LAMP_DEPTH), 0.045f, 0.04f, navy, 8);
        m.Box(new(x + towards * 1.55f, 6.74f, LAMP_DEPTH), new(0.36f, 0.07f, 0.16f), navy);
        m.Box(new(x + towards * 1.55f, 6.66f, LAMP_DEPTH), new(0.3f, 0.025f, 0.12f), Hex("#FFE9B8"), line: 0, shine: 1);
    }

    static Part Lanterns()
    {
        var m = new Modeller { Origin = betweenLamps };
        AddLanterns(m, betweenLamps - LAMP_SIDE * Vector3.UnitX, betweenLamps + LAMP_SIDE * Vector3.UnitX, 0.55f, 9, 0);
        return m.Mesh;
    }

    static Part Lights()
    {
        var m = new Modeller();
        AddLights(m);
        return m.Mesh;
    }

    /// <summary>What shines around the court at every hour.</summary>
    public static void AddLights(Modeller m)
    {
        AddLanterns(m, new(-LAMP_SIDE, 6.1f, LAMP_DEPTH), new(-13, 6.6f, 5), 0.4f, 5, 2);
        AddLanterns(m, new(LAMP_SIDE, 6.1f, LAMP_DEPTH), new(13, 6.6f, 5), 0.4f, 5, 1);
        foreach (var x in (float[])[-12, -9.6f, -7.2f, -4.8f, 2.4f, 4.8f, 7.2f, 9.6f])
            AddBulbs(m, x);
    }

    /// <summary>Hangs bulbs from one post of the fence to the next, too small to be taken for the ball.</summary>
    static void AddBulbs(Modeller m, float left)
    {
        const int Count = 6;
        for (var i = 0; i < Count; i++)
        {
            var t = (i + 0.5f) / Count;
            Vector3 place = new(left + 2.4f * t, 3.4f - 1.3f * t * (1 - t), FENCE - 0.08f);
            m.Cylinder(place, place - Vector3.UnitY * 0.06f, 0.022f, 0.032f, Hex("#FFC878"), 6, line: 0, shine: 0.85f);
        }
    }

    static void AddLanterns(Modeller m, Vector3 from, Vector3 to, float sag, int count, int firstColor)
    {
        Vector3[] colors = [Hex("#FF6A3D"), Hex("#FFB347"), Hex("#F7E2A8"), Hex("#FF8552")];
        float[] radii = [0.07f, 0.15f, 0.185f, 0.185f, 0.15f, 0.07f];
        for (var i = 0; i < 20; i++)
            m.Cylinder(OnCable(i / 20f), OnCable((i + 1) / 20f), 0.012f, 0.012f, navy, 4, line: 0, closed: false);
        for (var i = 0; i < count; i++)
        {
            var middle = OnCable((i + 0.5f) / count) - Vector3.UnitY * 0.34f;
            m.Cylinder(middle + new Vector3(0, 0.19f, 0), middle + new Vector3(0, 0.34f, 0), 0.008f, 0.008f, navy, 4, line: 0, closed: false);
            for (var ring = 0; ring < 5; ring++)
                m.Cylinder(middle + new Vector3(0, ring * 0.068f - 0.17f, 0), middle + new Vector3(0, ring * 0.068f - 0.102f, 0), radii[ring], radii[ring + 1], colors[(i + firstColor) % 4], 12, line: 0.6f, closed: false, shine: 0.72f);
            foreach (var y in (float[])[-0.18f, 0.18f])
                m.Cylinder(middle + new Vector3(0, y - 0.015f, 0), middle + new Vector3(0, y + 0.015f, 0), 0.075f, 0.075f, navy, 8, line: 0.5f);
        }

        Vector3 OnCable(float t) => Vector3.Lerp(from, to, t) - Vector3.UnitY * sag * 4 * t * (1 - t);
    }

    static Part Trees()
    {
        var m = new Modeller();
        for (var i = 0; i < trees.Length; i++)
        {
            var (foot, size, color) = trees[i];
            m.Cylinder(foot, foot + new Vector3(0.1f, 2.6f * size, 0), 0.16f * size, 0.1f * size, Hex("#6B4A4A"), 8);
            AddCrown(m, MiddleOfCrown(foot, size), size, color, i);
        }
        return m.Mesh;
    }

    static Vector3 MiddleOfCrown(Vector3 foot, float size) => foot + 3.7f * size * Vector3.UnitY;

    /// <summary>Many balls of leaves that have grown together.</summary>
    static void AddCrown(Modeller m, Vector3 middle, float size, Vector3 color, int seed)
    {
        const int Count = 22;
        var balls = new (Vector3 Place, float Radius)[Count];
        for (var i = 0; i < Count; i++)
        {
            var y = 1 - 2 * (i + 0.5f) / Count;
            var outward = MathF.Sqrt(1 - y * y);
            var turn = i * 2.39996f + seed;
            balls[i] = (new Vector3(MathF.Cos(turn) * outward * 0.95f, y * 0.72f, MathF.Sin(turn) * outward * 0.95f) * size, (0.44f + 0.09f * MathF.Sin(i * 3.1f + seed)) * size);
        }
        m.Round(middle, Reach, direction => color * (0.8f + 0.22f * Math.Clamp(direction.Y * 0.5f + 0.4f, 0, 1)), 24, open: direction => Math.Clamp(Reach(direction) / size * 1.5f - 0.95f, 0, 1));

        float Reach(Vector3 direction)
        {
            var farthest = 0.85f * size;
            foreach (var (place, radius) in balls)
            {
                var along = Vector3.Dot(direction, place);
                var root = along * along - place.LengthSquared() + radius * radius;
                if (root > 0)
                    farthest = MathF.Max(farthest, along + MathF.Sqrt(root));
            }
            return farthest + 0.05f * size * MathF.Sin(direction.X * 17 + seed) * MathF.Sin(direction.Y * 19) * MathF.Sin(direction.Z * 18);
        }
    }

    static Part Houses(out Part houses)
    {
        var walls = new Modeller();
        var tops = new Modeller();
        AddHouse(-23, 25, 8.75f, 8, 8.25f, "#7E9DB0");
        AddHouse(-12.6f, 27, 7, 8, 5.5f, "#C46A52");
        AddHouse(-3.9f, 29, 5.25f, 7, 5.5f, "#E0A070");
        AddHouse(3.6f, 28, 7, 7, 5.5f, "#7FA3A6");
        AddHouse(13.6f, 27, 5.25f, 7, 5.5f, "#D98464");
        AddHouse(22.5f, 25, 7, 8, 5.5f, "#6F86A8");

        tops.Box(new(0, 3.98f, 21.75f), new(13.6f, 0.09f, 0.25f), Hex("#D8C6B8"), line: 0);
        // The water tower.
        tops.Cylinder(new(5, 7.4f, 31), new(5, 9.2f, 31), 1.1f, 1.1f, Hex("#A8695A"), 14, line: 0);
        tops.Cylinder(new(5, 9.2f, 31), new(5, 10, 31), 1.25f, 0.1f, Hex("#6D4A5A"), 14, line: 0);
        for (var i = 0; i < 4; i++)
            tops.Cylinder(new(5 + (i % 2 * 2 - 1) * 0.9f, 5.5f, 31 + (i / 2 * 2 - 1) * 0.9f), new(5 + (i % 2 * 2 - 1) * 0.8f, 7.4f, 31 + (i / 2 * 2 - 1) * 0.9f), 0.1f, 0.1f, Hex("#4A3A50"), 6, line: 0);
        houses = walls.Mesh;
        return tops.Mesh;

        void AddHouse(float x, float z, float width, float depth, float height, string hex)
        {
            var color = Hex(hex);
            Vector3 left = new(x - width / 2, 0, z), right = new(x + width / 2, 0, z), up = new(0, height, 0), back = new(0, 0, depth);
            walls.Quad(left, right, right + up, left + up, color, inMetres: true, openBelow: 0.7f);
            walls.Quad(right, right + back, right + back + up, right + up, color, inMetres: true, openBelow: 0.7f);
            walls.Quad(left + back, left, left + up, left + back + up, color, inMetres: true, openBelow: 0.7f);
            tops.Box(new(x, height + 0.12f, z + depth / 2), new(width / 2 + 0.22f, 0.24f, depth / 2 + 0.22f), color * 1.18f, line: 0);
            tops.Box(new(x + width * 0.2f, height + 0.9f, z + depth / 2), new(width * 0.14f, 0.7f, 1), color * 0.9f, line: 0);
        }
    }

    static Part Mural()
    {
        var m = new Modeller();
        m.Quad(new(-13.5f, 0, MURAL), new(13.5f, 0, MURAL), new(13.5f, 3.9f, MURAL), new(-13.5f, 3.9f, MURAL), Vector3.One, openBelow: 0.6f);
        return m.Mesh;
    }

    static Part Walls()
    {
        var m = new Modeller();
        m.Quad(new(LEFT_WALL, 0, 0), new(LEFT_WALL, 0, 22), new(LEFT_WALL, 4.2f, 22), new(LEFT_WALL, 4.2f, 0), Vector3.One, inMetres: true, openBelow: 0.6f);
        m.Quad(new(RIGHT_WALL, 0, 22), new(RIGHT_WALL, 0, 0), new(RIGHT_WALL, 4.2f, 0), new(RIGHT_WALL, 4.2f, 22), Hex("#FFF0F0"), inMetres: true, openBelow: 0.6f);
        return m.Mesh;
    }

    static Part Wires()
    {
        var m = new Modeller();
        m.Quad(new(-SIDE, 0.1f, FENCE), new(SIDE, 0.1f, FENCE), new(SIDE, 3.46f, FENCE), new(-SIDE, 3.46f, FENCE), Vector3.One, inMetres: true);
        m.Quad(new(-SIDE, 0.1f, 2), new(-SIDE, 0.1f, FENCE), new(-SIDE, 3.46f, FENCE), new(-SIDE, 3.46f, 2), Vector3.One, inMetres: true);
        return m.Mesh;
    }
}
