using System.Globalization;

namespace HalvexSDK;

/// <summary>Asks for a permission without nagging: the system at most once in 48 hours, and in between a dialog that leads to the settings.</summary>
public static class PermissionUtils
{
    public const string READ_PHONE_STATE = "android.permission.READ_PHONE_STATE";

    const double RequestCooldownHours = 48.0;
    const string LastRequestTicksKeyPrefix = "HalvexSDK_LastRequestTicks", PermissionTipPrefabName = "HalvexPermissionTip";
    const string PermissionDescription = "请求开启<color=#F5AA85>{0}</color>,\n这将帮助我们为您提供完整的游戏功能,\n以便确保您在游戏中体验更顺畅与便捷";
    const string ACTION_APPLICATION_DETAILS_SETTINGS = "android.settings.APPLICATION_DETAILS_SETTINGS";

    static readonly Dictionary<string, string> permissionDescriptions = new() { [READ_PHONE_STATE] = "读取电话状态的权限" };

    /// <summary>True when it is granted already. The caller does not learn the player's answer; it asks again next time.</summary>
    public static bool RequestPermissionIfNeeded(string permission)
    {
        if (NativeSide.Current.HasPermission(permission))
        {
            HalvexLog.Log($"The {permission} already exists!");
            return true;
        }
        HalvexLog.Log($"Request requires {permission}");
        var key = $"{LastRequestTicksKeyPrefix}_{permission.Split('.')[^1]}";
        var now = DateTime.Now.Ticks;
        var last = long.TryParse(Prefs.Get(key, ""), NumberStyles.None, CultureInfo.InvariantCulture, out var stored) ? stored : 0;
        if (TimeSpan.FromTicks(now - last).TotalHours >= RequestCooldownHours)
        {
            Prefs.Set(key, $"{now}");
            Prefs.Save();
            NativeSide.Current.RequestPermission(permission);
        }
        else
            ShowTip(permission);
        return false;
    }

    /// <summary>The dialog that explains the permission and leads to the settings.</summary>
    public static ConfirmTip ShowTip(string permission)
    {
        var text = string.Format(PermissionDescription, permissionDescriptions.GetValueOrDefault(permission));
        var tip = UIUtils.LoadPrefab<ConfirmTip>(PermissionTipPrefabName);
        tip.SetConfirmTip(text, OpenAppSettings, () => { }, "前往", "取消", showClose: false);
        return tip;
    }

    public static void OpenAppSettings()
    {
        try
        {
            var page = new NativeObject("android.net.Uri").Call<NativeObject>("parse", $"package:{NativeObject.Activity.Call<string>("getPackageName")}");
            var intent = NativeSide.Create("android.content.Intent");
            intent.Call("setAction", ACTION_APPLICATION_DETAILS_SETTINGS);
            intent.Call("setData", page);
            NativeObject.Activity.Call("startActivity", intent);
        }
        catch (Exception error)
        {
            HalvexLog.LogError($"Failed to open app settings: {error.Message}");
        }
    }
}
