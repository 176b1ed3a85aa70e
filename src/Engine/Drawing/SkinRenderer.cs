namespace Courtlark.Engine;

public sealed class SkinRenderer : Renderer
{
    [Setting] public Mesh? Mesh { get; set; } = default!;
    [Setting] public List<SceneObject> Bones { get; set; } = default!;
}
