using System.Globalization;

namespace Courtlark.Client;

/// <summary>What this device remembers of sign-ins, whoever comes next: the last account, its area, the announcements that were read.</summary>
public static class LoginIDManager
{
    internal const string IsFristGuid = "FristGuid";
    internal const string IsFristLogin = "FirstLoginstate";
    internal const string LoginAccount = "LoginAccount";
    internal const string LoginPassword = "LoginPassword";
    internal const string AnnouncementVersion = "AnnouncementVersion";
    internal const string IsFirstPractice_ = "IsFirstPractice_";

    const string SPEAKER_LEVEL = "AmbrelSpeakerLevel";

    static int MaxSpeakerLevel => OperatingSystem.IsAndroid() || OperatingSystem.IsIOS() ? 300 : 65280;

    internal static void SetFirstLoginState(int state) => Prefs.Set(IsFristLogin, state);

    /// <summary>True until an area has been chosen for the first time.</summary>
    internal static bool GetFirstLoginState() => Prefs.Get(IsFristLogin, 0) < 1;

    internal static void SetLastLoginAccount(string account) => Prefs.Set(LoginAccount, account);
    internal static string GetLastLoginAccount() => Prefs.Get(LoginAccount, "");

    internal static void SetPassword(string? password)
    {
        if (!string.IsNullOrEmpty(password))
            ProtectedPrefs.Set(LoginPassword, password);
    }

    internal static string GetPassword() => ProtectedPrefs.Get(LoginPassword);

    public static void SetFristGuid(int value) => Prefs.Set(IsFristGuid, value);
    public static int GetFristGuid() => Prefs.Get(IsFristGuid, 0);

    public static void SetAnnouceVersion(float version) => Prefs.Set(AnnouncementVersion, version.ToString(CultureInfo.InvariantCulture));

    public static float GetAnnounceVersion() => float.TryParse(Prefs.Get(AnnouncementVersion, ""), CultureInfo.InvariantCulture, out var version) ? version : 0;

    public static void SetFirstPractice(uint key, int finish) => Prefs.Set(KeyOf(key), finish);
    public static int GetFirstPractice(uint key) => Prefs.Get(KeyOf(key), 0);

    internal static int GetAmbrelSpeakerVolume()
    {
        if (Prefs.Get(SPEAKER_LEVEL, -1) == -1)
            SetAmbrelSpeakerVolume(MaxSpeakerLevel);
        return Prefs.Get(SPEAKER_LEVEL, -1);
    }

    internal static void SetAmbrelSpeakerVolume(int volume)
    {
        if (volume <= MaxSpeakerLevel)
            Prefs.Set(SPEAKER_LEVEL, volume);
        else
            Log.Warning($"Try to Set PlayerPrefs at speaker volume to {volume} fail.");
    }

    /// <summary>The area that this account used last; -1: none.</summary>
    internal static int GetAccountLoginServerId(string accountId) => Prefs.Get(accountId, -1);
    internal static void SetAccountLoginServerId(string accountId, int areaId) => Prefs.Set(accountId, areaId);

    public static void Save() => Prefs.Save();

    static string KeyOf(uint practice) => $"{MainPlayer.Instance.AccountID}{IsFirstPractice_}{practice}";
}
