namespace Courtlark.Client;

/// <summary>Its copy lies over the other widgets.</summary>
public sealed class SceneObjectPlaceholder : Placeholder
{
    public static SceneObject? Replace(SceneObject what) => Replace<SceneObjectPlaceholder>(what);

    private protected override bool Fit(SceneObject copy)
    {
        DepthOrder.BringForward(copy);
        return true;
    }
}
