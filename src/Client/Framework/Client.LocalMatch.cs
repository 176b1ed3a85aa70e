namespace Courtlark.Client;

/// <summary>Matches that no server sends: practice, tutorials, games against the computer.</summary>
public sealed partial class Client
{
    const uint PRACTICE_SECONDS = 180;
    const uint PRACTICE_OPPONENTS = 3;
    const uint TALL_PRACTICE = 10009;

    public void CreateLocalGame(MatchType matchType, LeagueType leagueType, List<uint>? mySelectRoles) { }

    public void CreatePractiseGame(MatchType matchType, LeagueType leagueType, uint practiseID, uint proficiency) { }

    /// <param name="mainData">Plays in each of the practice's own places; without it a new player does.</param>
    public (MatchDetailData, MatchDiffDetailData) CreatePractiseMatchData(MatchType matchType, LeagueType leagueType, uint practiseID,
        uint proficiency, PlayerData? mainData) => (new(), new());

    /// <summary>A role of this account, ready to play.</summary>
    public PlayerData CreateMyRole(uint roleId) => new();

    public static uint RandomSceneId() => 0;

    public static List<int> RandomRoleInBase(uint count) => [];
}
