using System.Globalization;
using vesk.proto.msg.core.conv;

namespace Courtlark.Client;

/// <summary>Makes the reports that the platform gets when a match ends.</summary>
public static class ResultHelperEx
{
    const uint OWN_SIDE = 1;

    public static ExitGameReq AssembleExitGameReq(string accId, string sessionId, GameMatch match)
    {
        var request = new ExitGameReq
        {
            client_time = DateTime.Now.ToString("yyyy-M-d HH:mm:ss", CultureInfo.InvariantCulture),
            acc_id = accId,
            session_id = sessionId,
            room_id = match.m_config.room_id ?? "",
            match_type = (MatchType)match.matchType,
            league_type = (LeagueType)match.leagueType,
            team_data = Converter.ToOrigin(ResultHelper.AssembleTeamMatchData(match)),
            view_ad = ADManager.Instance.hadVideoEnd,
        };
        if (request.league_type == LeagueType.LT_CAREER)
            request.career = AssembleCareerReq(match);
        else if (request.match_type == MatchType.MT_SPECALTRIN)
            request.practice = AssembleSpecialTainReq(match);
        else if (request.league_type == LeagueType.LT_DARK_ROOM && match.m_homeScore > match.m_awayScore)
            request.exit_type = ExitMatchType.EMT_END_WIN;
        return request;
    }

    /// <summary>Only a victory is reported in detail.</summary>
    public static EndCareerReq AssembleCareerReq(GameMatch match)
    {
        var (home, away) = ((uint)match.m_homeScore, (uint)match.m_awayScore);
        var career = new EndCareerReq { main_role_side = OWN_SIDE, score_home = home, score_away = away };
        if (home <= away)
            return career;
        foreach (var member in match.m_homeTeam)
        {
            var did = member.mStatistics;
            career.role_data.Add(new()
            {
                role_id = member.m_id,
                score_near = did.near_score,
                score_middle = did.mid_score,
                score_far = did.far_score,
                score_total = home,
                rebound = did.success_rebound_times,
                block = did.success_block_times,
                assist = did.secondary_attack,
                steal = did.success_steal_times,
                skill_use = did.skill,
            });
        }
        // The server takes these for goals, and expects them multiplied.
        foreach (var member in match.m_awayTeam)
        {
            career.opposite_score_near += 2 * member.mStatistics.near_score;
            career.opposite_score_middle += 2 * member.mStatistics.mid_score;
            career.opposite_score_shoot_far += 3 * member.mStatistics.far_score;
        }
        return career;
    }

    public static EndPractice AssembleSpecialTainReq(GameMatch match) =>
        new() { goal_times = (match as GameMatch_Practise)?.practise_behaviour?.num_complete ?? 0 };

    /// <summary>The scores are given from the side of the player who was watched.</summary>
    public static ExitWatchGameReq AssembleExitWatchGameReq(string watched, GameMatch match)
    {
        Log.Info($"EixtWatchGameReq:{watched},{MainPlayer.Instance.AccountID}");
        var result = Converter.ToOrigin(ResultHelper.AssembleTeamMatchData(match));
        var request = new ExitWatchGameReq { acc_id = watched, watch_id = match.m_config.watchID ?? "", team_data = result };
        foreach (var player in match.playerMgr)
        {
            var account = player.m_roleInfo.acc_id ?? "";
            request.members.Add(new() { acc_id = account, name = player.m_name ?? "" });
            if (account == watched && player.m_team.m_side == Team.Side.eAway)
                (result.home_score, result.away_score) = ((uint)match.m_awayScore, (uint)match.m_homeScore);
        }
        return request;
    }
}
