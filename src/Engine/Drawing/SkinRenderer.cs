namespace Courtlark.Engine;

/// <summary>A mesh that follows bones. They stand anywhere in the tree, also in another body's skeleton.</summary>
public sealed class SkinRenderer : Renderer
{
    [Setting] public Mesh? Mesh { get; set; }
    [Setting] public List<SceneObject> Bones { get; set; } = [];

    internal override void Collect(DrawList list)
    {
        if (Mesh == null || SharedMaterial is not { } material)
            return;
        if (Mesh.IsSkinned)
            list.Add(Mesh, material, Bones, SortingOrder, CastsShadows, ReceivesShadows);
        else
            list.Add(Mesh, material, Object.ToWorld, SortingOrder, CastsShadows, ReceivesShadows);
    }
}
