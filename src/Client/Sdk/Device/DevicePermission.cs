namespace Courtlark.Client;

/// <summary>A permission of the device whose answer the client keeps: as a switch for scripts, as a preference of the device and as a setting on the server.</summary>
sealed record DevicePermission(string Name, Action<bool> Switch, string Preference, string Setting, string? Panel = null)
{
    public static readonly DevicePermission Location =
        new("android.permission.ACCESS_FINE_LOCATION", granted => LuaHelper.isOpenGameSir = granted, "GAMESIR_IS_OPEN", "MatchPermission_1", "FriendsList(Clone)");

    public static readonly DevicePermission Microphone =
        new("android.permission.RECORD_AUDIO", granted => LuaHelper.isOpenMic = granted, "Mic_IS_OPEN", "MatchPermission_2");

    public static readonly DevicePermission Bluetooth =
        new("android.permission.BLUETOOTH", granted => LuaHelper.isOpenBlueTooth = granted, "BlueTooth_IS_OPEN", "MatchPermission_3");

    public static readonly DevicePermission[] All = [Location, Microphone, Bluetooth];

    /// <summary>Before the sign-in it has no account prefix.</summary>
    public string PreferenceKey => MainPlayer.Instance.AccountID + Preference;

    public void Store(bool granted)
    {
        Switch(granted);
        Prefs.Set(PreferenceKey, granted ? 1 : 0);
    }

    /// <summary>Tells the screen that asked, if it is showing.</summary>
    public void TellPanel(object answer)
    {
        if (Panel != null)
            UIManager.TellScreen(Panel, "CheckPerissionResp", answer, active: true);
    }
}
