namespace Courtlark.Match.Tests;

[Collection(OwnTables.Alone)]
public class WholeMatchTests : IClassFixture<PlayTables>
{
    static GameMatch Begin(MatchType type, uint seed, uint mode, int home, int away)
    {
        var data = TestMatch.Data(type, 0, 0, LeagueType.LT_ENTERTAINMENT);
        data.random_seed = seed;
        data.enable_trace = 0;
        data.game_mode_id = mode;
        for (uint i = 0; i < home + away; i++)
            data.npc_players.Add(new() { npc_id = i + 1, is_home_field = i < home ? 1u : 0u, npc_name = "npc" + i, npc_roles = { new() { npc_role_id = 1001 + (seed * 3 + i) % 10 } } });
        return TestMatch.Begin(data);
    }

    [Fact]
    public void Probe()
    {
        var errors = new List<string>();
        var results = new List<string>();
        foreach (var (type, mode, home, away) in new[] { (MatchType.MT_NORMAL, 0u, 3, 3), (MatchType.MT_BULLFIGHT, 0u, 1, 1), (MatchType.MT_REBOUND_STORM, 0u, 1, 2), (MatchType.MT_BLOCK_STORM, 2u, 1, 1), (MatchType.MT_MASSBALL, 0u, 1, 1), (MatchType.MT_GRABZONE, 0u, 1, 1), (MatchType.MT_GRABPOINT, 0u, 1, 1) })
        for (uint seed = 1; seed <= 10; seed++)
        {
            using var log = new LogCapture();
            var sb = new System.Text.StringBuilder();
            GameMatch match;
            try { match = Begin(type, seed, mode, home, away); } catch (Exception e) { errors.Add(e.ToString()); continue; }
            string last = "";
            var step = 0;
            var stuck = 0;
            for (; step < 12000 && !match.IsInState(MatchState.State.eOver); step++)
            {
                try { match.Step(match.IsInState(MatchState.State.eShowRule) ? Command.EndShowRule : Command.None); } catch (Exception e) { errors.Add($"{type} " + e.ToString()); break; }
                var ball = match.mCurScene.mBall;
                var s = $"{match.m_stateMachine.m_curState?.m_eState} {match.m_homeScore}:{match.m_awayScore} ball {ball?.m_ballState} owner {ball?.m_owner?.index}  "
                    + string.Join(" ", match.playerMgr.m_Players.Select(p => $"{p.index}:{p.m_aiMgr?.m_curState?.m_eType}/{p.CurState()}"));
                if (s != last) { sb.AppendLine($"{step} t={match.m_gameTime.remainingTime} {s} ball@{ball?.position} {string.Join(" ", match.playerMgr.m_Players.Select(p => p.position))}"); stuck = 0; }
                else if (++stuck == 300) errors.Add($"stuck {type} {seed} at {step}: {s}");
                last = s;
            }
            File.WriteAllText($"/tmp/probe{type}{seed}.txt", sb.ToString());
            errors.AddRange(log.Errors.Select(e => type + " " + e));
            errors.AddRange(log.Warnings.Where(w => !w.Contains("+++") && !w.Contains("maxHight")&& !w.Contains("天赋") && !w.Contains("MatchType") && !w.Contains("stealRate")).Select(e => type + " " + e));
            var st = match.playerMgr.m_Players.Select(p => p.mStatistics.data).ToList();
            results.Add($"{type} {seed}: {match.m_homeScore}:{match.m_awayScore} steps {step} {match.m_stateMachine.m_curState?.m_eState} reb {st.Sum(d => d.success_rebound_times)} steal {st.Sum(d => d.success_steal_times)} block {st.Sum(d => d.success_block_times)} "
                + $"near {match.playerMgr.m_Players.Sum(p => p.mStatistics.near_goal)}/{st.Sum(d => d.near_shoot)} mid {match.playerMgr.m_Players.Sum(p => p.mStatistics.mid_goal)}/{st.Sum(d => d.mid_shoot)} far {match.playerMgr.m_Players.Sum(p => p.mStatistics.far_goal)}/{st.Sum(d => d.far_shoot)}");
        }
        File.WriteAllLines("/tmp/probe.err", errors.GroupBy(e => e).OrderByDescending(g => g.Count()).Select(g => $"{g.Count()} {g.Key}"));
        File.WriteAllLines("/tmp/probe.res", results);
    }
}
