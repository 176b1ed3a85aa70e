namespace Courtlark.Client;

/// <summary>Keeps the switches for gamepad and Bluetooth in step with what the device permits.</summary>
public static class PermissionSettingHelper
{
    public static void OpenAppSettings() => CommonAPIHelper.OpenAppDetailSetting();
    public static void OpenAndroidAppSettings() => OpenAppSettings();
    public static bool CheckPermissionEnabled(string permission) => CommonAPIHelper.CheckPermissionEnabled(permission);

    // Only iOS answers these.
    public static bool MicrophonePermissionEnabled() => false;
    public static bool LocationPermissionEnabled() => false;
    public static bool BluetoothPermissionEnabled() => false;
    public static void RequestMicrophonePermission() { }
    public static void RequestLocationPermission() { }
    public static void InitBluetooth() { }
    public static string GetIOSDeviceRegions() => "permissionHelper_default_ip";

    /// <summary>Connecting a gamepad needs the location permission. Without a native side nobody can be asked, and the switches stay as they are.</summary>
    public static void UpdatePermissionAllState()
    {
        if (!NativeSide.Current.IsAvailable)
            return;
        Sync(DevicePermission.Location, LuaHelper.isOpenGameSir);
        Sync(DevicePermission.Bluetooth, LuaHelper.isOpenBlueTooth);

        static void Sync(DevicePermission permission, bool isOn) =>
            SyncIfChanged(isOn, CheckPermissionEnabled(permission.Name), permission.Switch, permission.PreferenceKey, permission.Setting);
    }

    public static void SyncIfChanged(bool current, bool target, Action<bool> apply, string preferenceKey, string settingKey)
    {
        if (current == target)
            return;
        apply(target);
        Prefs.Set(preferenceKey, target ? 1 : 0);
        PlatMsgHandler.UpdateClientSettingReq(settingKey, target ? "1" : "0");
    }

    public static void UpdatePermissionBtnsState() => UIManager.TellScreen("UISystemSettings(Clone)", "UpdatePermissionState", active: true);
}
