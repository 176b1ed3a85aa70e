namespace Courtlark.Client;

/// <summary>The windows of the panel that switches the companion service on.</summary>
public sealed class UISettingAuthorityEnable : Component
{
    [Setting] public SceneObject? windowA, windowC, windowB, windowD, windowE, position;
}
