namespace Courtlark.Client;

/// <summary>The application's Android support class. Each operation works on a new object of it.</summary>
public static class CommonAPIHelper
{
    static NativeObject Support() => NativeSide.Create("com.common.api.CommonAPI");

    public static void CheckBluetooth() => Support().Call(nameof(CheckBluetooth), NativeObject.Activity);
    public static void OpenAppDetailSetting() => Support().Call(nameof(OpenAppDetailSetting), NativeObject.Activity);
    public static bool CheckPermissionEnabled(string permission) => Support().Call<bool>(nameof(CheckPermissionEnabled), NativeObject.Activity, permission);
    public static string? GetMobileSystemHardware() => Support().Call<string>(nameof(GetMobileSystemHardware));
    public static void CheckPermission(string perm, string tips, int code) => Support().Call(nameof(CheckPermission), NativeObject.Activity, perm, tips, code);
}
