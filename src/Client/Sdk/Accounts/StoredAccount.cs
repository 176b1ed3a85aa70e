namespace HalvexSDK;

/// <summary>Who signed in to the account service last. With his token he needs no password the next time.</summary>
public static class StoredAccount
{
    public static string Uid => Prefs.Get(HalvexCacheKey.UserId, "");
    public static string Token => ProtectedPrefs.Get(HalvexCacheKey.AccountToken);
    public static string Name => Prefs.Get(HalvexCacheKey.PhoneNum, "");
    public static LoginType Type => (LoginType)Prefs.Get(HalvexCacheKey.LoginType, 0);
    public static bool HasToken => Token.Length > 0;

    internal static void Keep(LoginRetData account)
    {
        Prefs.Set(HalvexCacheKey.UserId, account.uid);
        Prefs.Set(HalvexCacheKey.PhoneNum, account.account);
        ProtectedPrefs.Set(HalvexCacheKey.AccountToken, account.token);
        if (account.type != 0)
            Prefs.Set(HalvexCacheKey.LoginType, account.type);
        Prefs.Set(HalvexCacheKey.CountrySDKLogin, account.country_info.country_sdk);
        Prefs.Save();
    }

    internal static void Forget()
    {
        ProtectedPrefs.Delete(HalvexCacheKey.AccountToken);
        Prefs.Delete(HalvexCacheKey.UserId);
        Prefs.Delete(HalvexCacheKey.PhoneNum);
        Prefs.Delete(HalvexCacheKey.LoginType);
        Prefs.Save();
    }
}
