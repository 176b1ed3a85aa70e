namespace Courtlark.Client;

/// <summary>Preferences of the account that is signed in.</summary>
public static partial class CommonFunction
{
    public static int PreferGetInt(string key) => CustomPlayerPrefs.GetInt(MainPlayer.Instance.AccountID, key, 0);

    public static void PreferSetInt(string key, int value) => CustomPlayerPrefs.SetInt(MainPlayer.Instance.AccountID, key, value);

    public static void PreferSave() => CustomPlayerPrefs.Save(MainPlayer.Instance.AccountID);
}
