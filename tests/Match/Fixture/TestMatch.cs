namespace Courtlark.Match.Tests;

/// <summary>Builds matches from the small tables and steps them.</summary>
public static class TestMatch
{
    /// <summary>Home accounts "100", "101", ..., away accounts "200", "201", ..., each with one role of another position.</summary>
    public static MatchDetailData Data(MatchType type, int home = 1, int away = 1, LeagueType league = LeagueType.LT_CHALLENGE)
    {
        MatchTables.Load();
        var data = new MatchDetailData
        {
            match_type = type,
            league_type = league,
            isPvP = 1,
            random_seed = 4711,
            match_time = 60,
            count24_time = 14,
            scene_id = 1,
            update_interval = 50,
            enable_trace = 1,
            room_id = "room",
        };
        for (var i = 0; i < home; i++) data.role_players.Add(Account(100 + i, true, i));
        for (var i = 0; i < away; i++) data.role_players.Add(Account(200 + i, false, i));
        return data;
    }

    public static PlayerData Account(int id, bool home, int pos, uint role = 0) => new()
    {
        acc_id = id.ToString(),
        name = "player" + id,
        is_home_field = home ? 1u : 0u,
        pos = (uint)pos,
        roles = { new() { acc_id = id.ToString(), id = role == 0 ? (uint)(1001 + pos) : role, index = (uint)pos, level = 1 } },
    };

    public static GameMatch Create(MatchDetailData data) => new GameMatchFactory().CreateMatch(data)!;

    public static GameMatch Begin(MatchDetailData data)
    {
        var match = Create(data);
        match.Begin(new() { sync_check_interval = 10 });
        return match;
    }

    /// <summary>One turn in which an account gives a command.</summary>
    public static void Step(this GameMatch match, Command cmd = Command.None, InputDirection dir = InputDirection.None, int account = 0)
    {
        var turn = new TurnInfo { turnID = match.curTurnID + 1 };
        for (var i = 0; i < match._accIDList.Length; i++)
        {
            var active = i == account;
            turn.inputs.Add(new() { cmd = active ? cmd : Command.None, dir = active ? dir : InputDirection.None });
        }
        match.Update(turn);
    }

    /// <summary>Steps until the match is in that phase, and answers how many steps it took.</summary>
    public static int StepTo(this GameMatch match, MatchState.State phase, int limit = 2000)
    {
        for (var steps = 0; steps <= limit; steps++)
        {
            if (match.IsInState(phase)) return steps;
            match.Step();
        }
        Assert.Fail($"{match.m_stateMachine.m_curState?.m_eState} instead of {phase} after {limit} steps.");
        return 0;
    }
}
