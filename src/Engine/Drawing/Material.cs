using System.Numerics;

namespace Courtlark.Engine;

public sealed class Material : Asset
{
    public Material(Shader shader) { }
    public Material(Material like) { }
    public Shader Shader { get; set; } = default!;
    public Color Color { get; set; } = default!;
    public Texture? MainTexture { get; set; } = default!;
    public Vector2 TextureOffset { get; set; } = default!;
    public Vector2 TextureScale { get; set; } = default!;
    public int Queue { get; set; } = default!;
    public void Set(string name, float value) { }
    public void Set(string name, Color value) { }
    public void Set(string name, Texture? value) { }
    public void Set(string name, params ReadOnlySpan<Vector4> values) { }
    public float Get(string name) => default!;
    public bool Has(string name) => default!;
}
