using System.Numerics;
using Courtlark.Content.Bodies;

namespace Courtlark.Content.Places;

/// <summary>What more than one court has around it.</summary>
static class Surroundings
{
    /// <summary>For a shader to paint.</summary>
    public static Part Sky()
    {
        var m = new Modeller();
        m.Box(default, new(100), Vector3.One);
        return m.Mesh;
    }

    /// <summary>At the right side line.</summary>
    public static void AddBench(Modeller m, Vector3 wood, Vector3 steel)
    {
        m.Box(new(8.9f, 0.45f, 10), new(0.24f, 0.035f, 1.25f), wood);
        foreach (var z in (float[])[9, 11])
            m.Box(new(8.9f, 0.22f, z), new(0.22f, 0.22f, 0.04f), steel);
    }

    public static void AddDrum(Modeller m, Vector3 foot, Vector3 color) => m.Cylinder(foot, foot + 0.86f * Vector3.UnitY, 0.29f, 0.29f, color, 14);
}
