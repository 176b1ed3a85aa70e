namespace Courtlark.Client;

/// <summary>The root of what shows that a talent has fired.</summary>
public sealed class GameEffectItem : Component
{
    public void Show(SceneObject? parent)
    {
        Object.Parent = parent;
        Object.Scale = Vector3.One;
        Object.LocalPosition = Vector3.Zero;
        Object.LocalRotation = Quaternion.Identity;
        Log.Info($"----GameEffectItem Show {parent?.Name} ");
        Object.Active = true;
    }

    public void Hide()
    {
        Log.Info($"----GameEffectItem Hide {Object.Parent?.Name} ");
        Object.Active = false;
    }
}
