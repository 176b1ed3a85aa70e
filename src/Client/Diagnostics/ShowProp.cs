namespace Courtlark.Client;

/// <summary>For developers: the render queue of its object's material.</summary>
public sealed class ShowProp : Component
{
    public int intProp;

    protected override void OnFrame() => intProp = Object.Need<Renderer>().SharedMaterial?.Queue ?? 0;
}
