namespace Courtlark.Engine;

public sealed class MeshRenderer : Renderer
{
    [Setting] public Mesh? Mesh { get; set; }

    internal override void Collect(DrawList list)
    {
        if (Mesh != null && SharedMaterial is { } material)
            list.Add(Mesh, material, Object.ToWorld, SortingOrder, CastsShadows, ReceivesShadows);
    }
}
