namespace Courtlark.Engine;

public class Renderer : Component
{
    public Material? SharedMaterial { get; set; } = default!;
    public Material? Material { get; set; } = default!;
    public IReadOnlyList<Material> SharedMaterials => default!;
    public IReadOnlyList<Material> Materials => default!;
    [Setting] public int SortingOrder { get; set; } = default!;
    [Setting] public bool CastsShadows { get; set; } = default!;
    [Setting] public bool ReceivesShadows { get; set; } = default!;
}
