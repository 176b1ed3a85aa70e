namespace Courtlark.Client;

/// <summary>The support class in the application's Android package. Each call makes an object of it anew.</summary>
public static class CommonAPIHelper
{
    static NativeObject Support => NativeSide.Create("com.common.api.CommonAPI");

    public static void CheckBluetooth() => Support.Call("CheckBluetooth", NativeObject.Activity);

    /// <summary>Opens the telephone's settings for this game.</summary>
    public static void OpenAppDetailSetting() => Support.Call("OpenAppDetailSetting", NativeObject.Activity);

    public static bool CheckPermissionEnabled(string permission) => Support.Call<bool>("CheckPermissionEnabled", NativeObject.Activity, permission);
    public static string? GetMobileSystemHardware() => Support.Call<string>("GetMobileSystemHardware");

    /// <summary>Asks the player for the permission.</summary>
    public static void CheckPermission(string perm, string tips, int code) => Support.Call("CheckPermission", NativeObject.Activity, perm, tips, code);
}
