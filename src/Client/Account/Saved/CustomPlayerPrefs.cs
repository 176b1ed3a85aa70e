/*
 * Gives access to settings per account through a single PlayerPrefData held in memory. The getters
 * and setters go through Get to getPlayer, which swaps the account in memory when another is asked
 * for. Calls without an account log a warning and do nothing or return the fallback, except Save
 * and DeleveKey, which then turn to the device's Prefs.
 */
namespace Courtlark.Client;

/// <summary>Settings that belong to an account. One account's are in memory at a time; they are written when asked, or when another's are wanted.</summary>
public static class CustomPlayerPrefs
{
    static PlayerPrefData? playerprefs;

    public static void LoadPlayerPrefs(string accid)
    {
        // Replaces the settings in memory without saving them; getPlayer saves first. The account
        // is set before Read, which is not told whose settings to load.
        playerprefs = new();
        playerprefs.SetAccid(accid);
        playerprefs.Read();
    }

    public static PlayerPrefData getPlayer(string accid)
    {
        // Reading a setting can also cause a swap. Asking for A, then B, then A saves and loads at
        // each change, so calls are best grouped by account.
        if (playerprefs?.accid != accid)
        {
            playerprefs?.save();
            LoadPlayerPrefs(accid);
        }
        return playerprefs!;
    }

    public static void SetInt(string? accid, string key, int value) => ToWrite(accid)?.SetInt(key, value);
    public static void SetFloat(string? accid, string key, float value) => ToWrite(accid)?.SetFloat(key, value);
    public static void SetString(string? accid, string key, string value) => ToWrite(accid)?.SetString(key, value);
    public static int GetInt(string? accid, string key, int missing) => ToRead(accid)?.GetInt(key, missing) ?? missing;
    public static float GetFloat(string? accid, string key, float missing) => ToRead(accid)?.GetFloat(key, missing) ?? missing;
    public static string GetString(string? accid, string key, string missing) => ToRead(accid)?.GetString(key, missing) ?? missing;

    public static void Save(string? accid)
    {
        // For an account that is not in memory there is nothing to write, as getPlayer saved it
        // when it was swapped out.
        if (string.IsNullOrEmpty(accid))
            Prefs.Save();
        else if (playerprefs?.accid == accid)
            playerprefs.save();
    }

    public static void Reset()
    {
        // Saving comes first, since dropping the object would lose unsaved changes. The next use
        // loads from storage again.
        playerprefs?.save();
        playerprefs = null;
    }

    /// <summary>The device's settings; the accounts keep theirs.</summary>
    public static void DeleteAll() => Prefs.DeleteAll();

    /// <summary>A setting of the device, also with an account.</summary>
    public static void DeleveKey(string? accid, string key)
    {
        // Account "7" and key "sound" give "7_sound" in the device's Prefs; the account's
        // PlayerPrefData is not touched.
        var stored = string.IsNullOrEmpty(accid) ? key : $"{accid}_{key}";
        if (Prefs.Has(stored))
            Prefs.Delete(stored);
    }

    public static void DeletePlayer(string? accid)
    {
        if (string.IsNullOrEmpty(accid))
            Log.Warning("cant Delete Player with no player accid");
        else if (File.Exists(PlayerPrefData.PathOf(accid)))
            File.Delete(PlayerPrefData.PathOf(accid));
    }

    static PlayerPrefData? ToWrite(string? accid) => Get(accid, "A setting cannot be saved without an account: use Prefs.");
    static PlayerPrefData? ToRead(string? accid) => Get(accid, "A setting cannot be read without an account: use Prefs.");

    static PlayerPrefData? Get(string? accid, string warning)
    {
        if (!string.IsNullOrEmpty(accid))
            return getPlayer(accid);
        Log.Warning(warning);
        return null;
    }
}
