using Courtlark.Match;
using vesk.proto.msg.core;

namespace Courtlark.Benchmarks.Matches;

/// <summary>A match between two teams of computer players, three minutes long unless its mode says otherwise.</summary>
static class ComputerMatch
{
    public const int StepLength = 50;
    const int ENDLESS = 30 * 60 * 1000 / StepLength;

    public static GameMatch Begin(uint seed, uint[] home, uint[] away, bool traced = false) => Begin(Mode.All[0], seed, home, away, traced);

    public static GameMatch Begin(Mode mode, uint seed, uint[] home, uint[] away, bool traced = false)
    {
        var data = NewData(mode.Type, seed);
        (data.game_mode_id, data.enable_trace) = (mode.GameMode, traced ? 1u : 0);
        if (mode.HasPerson)
            data.role_players.Add(new() { acc_id = "100", name = "person", is_home_field = 1, roles = { new() { acc_id = "100", id = home[0], level = 1 } } });
        Add(mode.HasPerson ? home[1..] : home, 1);
        Add(away, 0);
        return Begin(data);

        void Add(uint[] roles, uint side)
        {
            foreach (var role in roles)
                data.npc_players.Add(new() { npc_id = (uint)data.npc_players.Count + 1, is_home_field = side, npc_roles = { new() { npc_role_id = role } } });
        }
    }

    /// <summary>The data of a match without players.</summary>
    public static MatchDetailData NewData(vesk.proto.msg.core.MatchType type, uint seed) => new()
    {
        match_type = type,
        league_type = LeagueType.LT_PRACTISE,
        random_seed = seed,
        match_time = 180,
        count24_time = 14,
        scene_id = 1,
        update_interval = StepLength,
    };

    public static GameMatch Begin(MatchDetailData data)
    {
        var match = new GameMatchFactory().CreateMatch(data)!;
        match.Begin(new());
        return match;
    }

    /// <summary>A match that still goes on after half an hour will never end.</summary>
    public static bool IsOver(this GameMatch match)
    {
        if (match.curGameUpdateID > ENDLESS)
            throw new InvalidOperationException($"{match.matchType} with seed {match.m_config.matchData.random_seed} never ends.");
        return match.IsInState(MatchState.State.eOver);
    }
}
