using System.Numerics;

namespace Courtlark.Engine;

/// <summary>A whole texture; with a material of its own, whatever that makes of it.</summary>
public sealed class Picture : Widget
{
    [Setting] public Texture? Texture { get; set => Change(ref field, value); }
    [Setting] public Material? Material { get; set => Change(ref field, value); }

    internal override Texture? Source => Texture != null ? Texture : null;

    private protected override void Build(List<Quad> quads)
    {
        if (Texture != null || Material != null)
            quads.Add(new(Area, new(0, 0, 1, 1), Color));
    }
}
