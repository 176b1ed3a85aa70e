using System.Numerics;

namespace Courtlark.Engine;

public static class Draw
{
    public static void Mesh(Mesh mesh, Matrix4x4 place, Material material, int layer = 0) { }
    public static void Fill(RenderTarget? to, Material material, int pass = 0) { }
    public static void Line(Vector3 from, Vector3 to, Color color) { }
}
