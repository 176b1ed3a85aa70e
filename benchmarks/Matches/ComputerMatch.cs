using Courtlark.Match;
using vesk.proto.msg.core;
using MatchType = vesk.proto.msg.core.MatchType;

namespace Courtlark.Benchmarks.Matches;

/// <summary>A match of three minutes between two teams of computer players.</summary>
static class ComputerMatch
{
    public const int StepLength = 50;

    public static GameMatch Begin(uint seed, uint[] home, uint[] away, bool traced = false)
    {
        var data = new MatchDetailData
        {
            match_type = MatchType.MT_NORMAL,
            league_type = LeagueType.LT_PRACTISE,
            random_seed = seed,
            match_time = 180,
            count24_time = 14,
            scene_id = 1,
            update_interval = StepLength,
            enable_trace = traced ? 1u : 0,
        };
        Add(home, 1);
        Add(away, 0);
        var match = new GameMatchFactory().CreateMatch(data)!;
        match.Begin(new());
        return match;

        void Add(uint[] roles, uint side)
        {
            foreach (var role in roles)
                data.npc_players.Add(new() { npc_id = (uint)data.npc_players.Count + 1, is_home_field = side, npc_roles = { new() { npc_role_id = role } } });
        }
    }

    public static bool IsOver(this GameMatch match) => match.IsInState(MatchState.State.eOver);
}
