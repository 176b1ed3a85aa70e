using System.Numerics;
using Courtlark.Content.Bodies;

namespace Courtlark.Content.Places;

/// <summary>What is below and around every court, for shaders to paint.</summary>
static class Surroundings
{
    public static Part Floor()
    {
        var m = new Modeller();
        m.Quad(new(-45, 0, -18), new(45, 0, -18), new(45, 0, 44), new(-45, 0, 44), Vector3.One);
        return m.Mesh;
    }

    public static Part Sky()
    {
        var m = new Modeller();
        m.Box(default, new(100), Vector3.One);
        return m.Mesh;
    }
}
