namespace Courtlark.Client;

/// <summary>Keeps the switches for gamepad and Bluetooth in step with what the device permits.</summary>
public static class PermissionSettingHelper
{
    /// <summary>Desktops ask for no permissions, so the switches stay as the player set them.</summary>
    public static void UpdatePermissionAllState() { }

    // TODO
    public static void OpenAppSettings() { }
}
