namespace Courtlark.Engine;

public sealed class MeshRenderer : Renderer
{
    [Setting] public Mesh? Mesh { get; set; } = default!;
}
