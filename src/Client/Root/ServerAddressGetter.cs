namespace Courtlark.Client;

public static class ServerAddressGetter
{
    /// <summary>The services that come with the game.</summary>
    internal const string LOCAL = "http://127.0.0.1:8080";

    /// <summary>Of the release server, without a slash at its end.</summary>
    public static string Address = LOCAL;

    /// <summary>False: the player's own services, or a friend's.</summary>
    public static bool IsNamedByBuild = true;
}
