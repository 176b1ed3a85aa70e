namespace Courtlark.Client;

/// <summary>Preferences of the account that is signed in.</summary>
public static partial class CommonFunction
{
    static string PreferenceAccount => $"{MainPlayer.Instance.AccountID}";

    public static int PreferGetInt(string key) => CustomPlayerPrefs.GetInt(PreferenceAccount, key, 0);

    public static void PreferSetInt(string key, int value) => CustomPlayerPrefs.SetInt(PreferenceAccount, key, value);

    public static void PreferSave() => CustomPlayerPrefs.Save(PreferenceAccount);
}
