namespace Courtlark.Client;

/// <summary>Who has joined the services of this program, and how friends can. On the friend's side there is <see cref="FriendsGame"/>.</summary>
public static class HostedPlayers
{
    /// <summary>Returns the names by player id; empty while somebody else hosts.</summary>
    public static Func<IReadOnlyDictionary<string, string>> Source { get; set; } = () => new Dictionary<string, string>();

    /// <summary>Tells a player how friends can join him; empty while somebody else hosts.</summary>
    public static Func<string> HowToJoin { get; set; } = () => "";

    /// <summary>The names of all but the player at this window.</summary>
    public static string[] Others => [.. Source().Where(player => player.Key != MainPlayer.Instance.AccountID)
        .Select(player => CommonFunction.FilterDirtyWordFilter(player.Value))];
}
