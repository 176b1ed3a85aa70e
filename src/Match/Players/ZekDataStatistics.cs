namespace Courtlark.Match;

/// <summary>Builds the report that an account sends at the end of a match.</summary>
public sealed class ZekDataStatistics
{
    public void SetPlayerData(MatchDetailData data, string accID)
    {
    }

    public SecurityEndGame GenerateSecurityEndGame(GameMatch match, Player mainPlayer, int pauseTimes,
        List<int> pauseTimestamps, List<int> pauseIntervals) => new();
}
