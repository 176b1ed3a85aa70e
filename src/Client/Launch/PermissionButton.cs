namespace Courtlark.Client;

/// <summary>A link to an agreement.</summary>
public sealed class PermissionButton : Component
{
    [Setting] public string url = "";

    protected override void OnCreated() => Object.On.Click = _ => CommonFunction.OpenURL(url);
}
