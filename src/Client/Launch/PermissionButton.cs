namespace Courtlark.Client;

/// <summary>A button of <see cref="PermissionDialog"/>, before the game launches: opens an agreement.</summary>
public sealed class PermissionButton : Component
{
    [Setting] public string url = "";

    protected override void OnCreated() => Object.On.Click = _ => CommonFunction.OpenURL(url);
}
