namespace Courtlark.Client;

/// <summary>Somebody's request to play the next match together, while it waits for the player's answer.</summary>
public sealed class AppointMsgData
{
    public UserInfo? userInfo;
    public MatchType matchType;
    public LeagueType leagueType;
    public uint state;
}
