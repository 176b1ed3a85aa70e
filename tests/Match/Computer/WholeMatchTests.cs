namespace Courtlark.Match.Tests;

[Collection(OwnTables.Alone)]
public class WholeMatchTests : IClassFixture<PlayTables>
{
    [Fact]
    public void Probe()
    {
        var errors = new List<string>();
        var results = new List<string>();
        for (uint seed = 1; seed <= 100; seed++)
        {
            using var log = new LogCapture();
            var data = TestMatch.Data(MatchType.MT_NORMAL, 3, 3);
            data.random_seed = seed;
            data.enable_trace = 0;
            for (var i = 0; i < 6; i++) data.role_players[i].roles[0].id = 1001 + (seed * 3 + (uint)i) % 10;
            var sb = new System.Text.StringBuilder();
            GameMatch match;
            try { match = TestMatch.Begin(data); } catch (Exception e) { errors.Add(e.ToString()); continue; }
            foreach (var p in match.playerMgr.m_Players) p.operMode = Player.OperMode.AI;
            string last = "";
            var step = 0;
            var stuck = 0;
            for (; step < 12000 && !match.IsInState(MatchState.State.eOver); step++)
            {
                try { match.Step(); } catch (Exception e) { errors.Add(e.ToString()); break; }
                foreach (var p in match.playerMgr.m_Players) if (p.operMode != Player.OperMode.AI) p.operMode = Player.OperMode.AI;
                var ball = match.mCurScene.mBall!;
                var s = $"{match.m_stateMachine.m_curState?.m_eState} {match.m_homeScore}:{match.m_awayScore} ball {ball.m_ballState} owner {ball.m_owner?.index}  "
                    + string.Join(" ", match.playerMgr.m_Players.Select(p => $"{p.index}:{p.m_aiMgr?.m_curState?.m_eType}/{p.CurState()}"));
                if (s != last) { sb.AppendLine($"{step} t={match.m_gameTime.remainingTime} {s} ball@{ball.position}"); stuck = 0; }
                else if (++stuck == 300) errors.Add($"stuck {seed} at {step}: {s}");
                last = s;
            }
            File.WriteAllText($"/tmp/probe{seed}.txt", sb.ToString());
            if (seed == 1) File.WriteAllText($"/tmp/probe.txt", sb.ToString());
            errors.AddRange(log.Errors);
            errors.AddRange(log.Warnings.Where(w => !w.Contains("+++") && !w.Contains("天赋") && !w.Contains("MatchType") && !w.Contains("stealRate") && !w.Contains("maxHight")));
            var st = match.playerMgr.m_Players.Select(p => p.mStatistics.data).ToList();
            results.Add($"{seed}: {match.m_homeScore}:{match.m_awayScore} steps {step} {match.m_stateMachine.m_curState?.m_eState} reb {st.Sum(d => d.success_rebound_times)} steal {st.Sum(d => d.success_steal_times)} block {st.Sum(d => d.success_block_times)} "
                + $"near {match.playerMgr.m_Players.Sum(p => p.mStatistics.near_goal)}/{st.Sum(d => d.near_shoot)} mid {match.playerMgr.m_Players.Sum(p => p.mStatistics.mid_goal)}/{st.Sum(d => d.mid_shoot)} far {match.playerMgr.m_Players.Sum(p => p.mStatistics.far_goal)}/{st.Sum(d => d.far_shoot)} assist {st.Sum(d => d.secondary_attack)} cross {st.Sum(d => d.success_cross_times)}/{st.Sum(d => d.cross_times)}"
                + $" inter {st.Sum(d => d.interception)} dive {st.Sum(d => d.success_body_throw_catch_times)} pick {st.Sum(d => d.pick_and_role_times)}");
        }
        File.WriteAllLines("/tmp/probe.err", errors.GroupBy(e => e).OrderByDescending(g => g.Count()).Select(g => $"{g.Count()} {g.Key}"));
        File.WriteAllLines("/tmp/probe.res", results);
    }
}
