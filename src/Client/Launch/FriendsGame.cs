namespace Courtlark.Client;

/// <summary>The game that this client has joined on another machine. It hosts matches; no script and no file is ever taken from it.</summary>
/// <param name="Version">As <see cref="GlobalConst.ShortVersion"/>.</param>
/// <param name="Leave">Goes back to the player's own services.</param>
public sealed record FriendsGame(string Version, Action Leave)
{
    /// <summary>Null: the services are the player's own, or those that the build names.</summary>
    public static FriendsGame? Joined { get; set; }

    /// <summary>The message with which the next launch begins after the host was lost.</summary>
    public static TipsMessage Farewell { get; set; }
}
