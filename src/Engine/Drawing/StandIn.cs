using System.Numerics;

namespace Courtlark.Engine;

/// <summary>What is drawn where a template or a model is missing: a checker on screens, a box of half a metre in the world.</summary>
static class StandIn
{
    static readonly Mesh box = MakeBox(0.5f);

    public static void Show(SceneObject missing, bool onScreen)
    {
        if (onScreen)
        {
            missing.Add<Picture>().Texture = Texture.Missing;
            return;
        }
        var seen = missing.Add<MeshRenderer>();
        seen.Mesh = box;
        seen.SharedMaterial = new(Shader.BuiltIn("Missing"));
    }

    static Mesh MakeBox(float size)
    {
        var mesh = new Mesh();
        foreach (var normal in (Vector3[])[Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitY, -Vector3.UnitZ])
        {
            var across = new Vector3(normal.Y, normal.Z, normal.X);
            var up = Vector3.Cross(normal, across);
            var first = mesh.Points.Count;
            foreach (var (a, b) in ((float, float)[])[(-1, -1), (1, -1), (1, 1), (-1, 1)])
            {
                mesh.Points.Add((normal + across * a + up * b) * (size / 2) + Vector3.UnitY * (size / 2));
                mesh.Normals.Add(normal);
            }
            mesh.Triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
        return mesh;
    }
}
