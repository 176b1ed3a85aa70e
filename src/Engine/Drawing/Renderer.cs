namespace Courtlark.Engine;

/// <summary>Whatever is drawn in the world.</summary>
public class Renderer : Component, IDrawn
{
    readonly List<Material> materials = [];
    bool hasOwn;

    /// <summary>Changes to it show on everything that shares it.</summary>
    [Setting]
    public Material? SharedMaterial
    {
        get => materials is [var first, ..] ? first : null;
        set
        {
            hasOwn = false;
            materials.Clear();
            if (value != null)
                materials.Add(value);
        }
    }

    /// <summary>A copy of its own, made when it is first read.</summary>
    public Material? Material
    {
        get
        {
            if (!hasOwn && SharedMaterial is { } shared)
            {
                materials[0] = new(shared);
                hasOwn = true;
            }
            return SharedMaterial;
        }
        set
        {
            SharedMaterial = value;
            hasOwn = value is not null;
        }
    }

    public IReadOnlyList<Material> SharedMaterials => materials;

    public IReadOnlyList<Material> Materials => Material is null ? [] : materials;

    [Setting] public int SortingOrder { get; set; }
    [Setting] public bool CastsShadows { get; set; } = true;
    [Setting] public bool ReceivesShadows { get; set; } = true;

    void IDrawn.Collect(DrawList list)
    {
        if (list.Sees(Object.Layer))
            Collect(list);
    }

    internal virtual void Collect(DrawList list) { }
    internal override void JoinArea() => Painter.Drawn.Add(this);
    internal override void LeaveArea() => Painter.Drawn.Remove(this);
}
