using System.Numerics;

namespace Courtlark.Engine;

public sealed class Mesh : Asset
{
    public List<Vector3> Points { get; set; } = default!;
    public List<Vector3> Normals { get; set; } = default!;
    public List<Vector2> Uv { get; set; } = default!;
    public List<Color> Colors { get; set; } = default!;
    public List<int> Triangles { get; set; } = default!;
    public List<Vector4> Extra { get; set; } = default!;
    public void Changed() { }
    public static Mesh Merge(IReadOnlyList<Mesh> parts) => default!;
}
