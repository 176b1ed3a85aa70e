using HalvexSDK;

namespace Courtlark.Client.Tests;

public sealed class PermissionTests : AccountPagesTest
{
    const string KEY = "HalvexSDK_LastRequestTicks_READ_PHONE_STATE";

    [Fact]
    public void The_system_is_asked_every_48_hours_and_between_them_a_dialog_leads_to_the_settings()
    {
        using var native = new RecordingNativeSide { Results = { ["getPackageName"] = "game" } };
        foreach (var stored in (string[])["nonsense", $"{DateTime.Now.AddHours(-48.1).Ticks}", $"{DateTime.Now.AddHours(-47).Ticks}"])
        {
            Prefs.Set(KEY, stored);
            Assert.False(PermissionUtils.RequestPermissionIfNeeded(PermissionUtils.READ_PHONE_STATE));
        }
        Assert.Equal(2, native.Requested.Count);
        Assert.StartsWith("请求开启<color=#F5AA85>读取电话状态的权限</color>,\n", Assert.Single(Messages));
        Click("ButtonOK");
        Assert.Contains("android.net.Uri.parse(package:game)", native.Texts);
        Assert.Equal("currentActivity.startActivity(android.content.Intent)", native.Texts[^1]);
    }

    [Fact]
    public void The_switches_follow_the_permissions_only_where_there_are_any()
    {
        (LuaHelper.isOpenGameSir, LuaHelper.isOpenBlueTooth) = (false, true);
        PermissionSettingHelper.UpdatePermissionAllState();
        Assert.True(LuaHelper.isOpenBlueTooth);
        using var native = new RecordingNativeSide();
        PermissionSettingHelper.UpdatePermissionAllState();
        Assert.Equal((false, 0, false), (LuaHelper.isOpenBlueTooth, Prefs.Get("BlueTooth_IS_OPEN", -1), Prefs.Has("GAMESIR_IS_OPEN")));
    }
}
