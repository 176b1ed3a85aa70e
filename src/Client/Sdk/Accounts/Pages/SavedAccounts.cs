namespace HalvexSDK;

/// <summary>Proposes account names to the sign-in page: those that were used on this machine, the most recent first. Passwords are never kept.</summary>
static class SavedAccounts
{
    public static string[] Load() => Prefs.Get(LoginUtils.AccountKey, "").Split(LoginUtils.AccountSeparator, StringSplitOptions.RemoveEmptyEntries);

    public static void PutFirst(string name)
    {
        if (name == "")
            return;
        var names = Load().Where(other => other != name).Prepend(name).Take(LoginUtils.MaxAccounts);
        Prefs.Set(LoginUtils.AccountKey, string.Join(LoginUtils.AccountSeparator, names));
        Prefs.Save();
    }
}
