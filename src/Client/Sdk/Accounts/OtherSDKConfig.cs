namespace Courtlark.Client;

/// <summary>Settings of the game's own road to the account service, which redeems codes. <see cref="AccountServiceAccess"/> fills them.</summary>
public static class OtherSDKConfig
{
    public static string AppId = "1";
    public static string Url = "";

    /// <summary>Bodies go unscrambled.</summary>
    public static bool IsDebug;
    public static string Secret = "";
    public static string PublicKey = "";
    public static string TiktokUrl = "";
}
