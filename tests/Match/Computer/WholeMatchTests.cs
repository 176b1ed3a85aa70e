namespace Courtlark.Match.Tests;

[Collection(OwnTables.Alone)]
public class WholeMatchTests : IClassFixture<PlayTables>
{
    [Fact]
    public void Probe()
    {
        using var log = new LogCapture();
        var data = TestMatch.Data(MatchType.MT_NORMAL, 3, 3);
        var match = TestMatch.Begin(data);
        foreach (var p in match.playerMgr.m_Players) p.operMode = Player.OperMode.AI;
        var sb = new System.Text.StringBuilder();
        string last = "";
        for (var step = 0; step < 6000 && !match.over; step++)
        {
            match.Step();
            foreach (var p in match.playerMgr.m_Players) if (p.operMode != Player.OperMode.AI) p.operMode = Player.OperMode.AI;
            var ball = match.mCurScene.mBall!;
            var s = $"{match.m_stateMachine.m_curState?.m_eState} {match.m_homeScore}:{match.m_awayScore} ball {ball.m_ballState} owner {ball.m_owner?.index}  "
                + string.Join(" ", match.playerMgr.m_Players.Select(p => $"{p.index}:{p.m_aiMgr?.m_curState?.m_eType}/{p.CurState()}"));
            if (s != last) sb.AppendLine($"{step} t={match.m_gameTime.remainingTime} {s} ball@{ball.position}");
            last = s;
        }
        File.WriteAllText("/tmp/probe.txt", sb.ToString());
        File.WriteAllLines("/tmp/probe.err", log.Errors.GroupBy(e => e).Select(g => $"{g.Count()} {g.Key}"));
        File.WriteAllLines("/tmp/probe.warn", log.Warnings.GroupBy(e => e).Select(g => $"{g.Count()} {g.Key}"));
        File.WriteAllLines("/tmp/probe.log", log.Lines.GroupBy(e => e).OrderByDescending(g => g.Count()).Select(g => $"{g.Count()} {g.Key}"));
    }
}
