namespace Courtlark.Match;

/// <summary>Sums a match up when it is over or left.</summary>
public static class ResultHelper
{
    /// <summary>The result as the client reports it when it leaves the match.</summary>
    public static TeamMatchData AssembleTeamMatchData(GameMatch match)
    {
        var result = new TeamMatchData
        {
            away_score = (uint)match.m_awayScore,
            home_score = (uint)match.m_homeScore,
            extra_time = match.m_gameTime.m_bOverTime ? 1u : 0u,
            away_short_score = (uint)match._thirtyAwayScore,
            home_short_score = (uint)match._thirtyHomeScore,
        };
        foreach (var player in match.playerMgr.m_Players)
        {
            result.player_data.Add(new()
            {
                acc_id = player.m_roleInfo.acc_id,
                exit_type = match.GetExitType(player),
                role_data = player.mStatistics.AssembleMatchRoleData(),
                points = player.mStatistics.total_score,
            });
        }
        return result;
    }
}
