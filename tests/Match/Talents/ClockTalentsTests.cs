using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class ClockTalentsTests : TalentTest
{
    /// <summary>Each assist after the first makes the leader's bonus count once more.</summary>
    [Fact]
    public void Assists_make_a_leader()
    {
        var talent = Give<TalentBuff_LeaderTime>(BName.LeaderTime);
        List<double> rates = [];
        for (var assist = 0; assist < 3; assist++)
        {
            talent.OnPlayerEvent(Player.EventType.Assist);
            rates.Add(Ask(Holder, BName.FeedBack_LeaderTimeSelf));
        }
        Assert.Equal([1.5, 2.0, 2.5], rates);
    }

    [Fact]
    public void A_leader_built_before_the_ball_helps_whoever_catches_his_pass()
    {
        Assert.Null(match.mCurScene.mBall);
        Give<TalentBuff_LeaderTime>(BName.LeaderTime);
        (Ball.m_passer, Ball.m_catcher) = (Holder, Mate);
        Ball.onCatch?.Invoke(Ball);
        Assert.NotNull(Mate.Buff<FeedBack_LeaderTimeCatcher>());
    }

    /// <summary>0.1 for each ten seconds away from 90, and 0.2, in the last 30 seconds.</summary>
    [Theory]
    [InlineData(30, 1.0)]
    [InlineData(20, 1.9)]
    [InlineData(0, 2.1)]
    public void Steals_succeed_late(int seconds, double expected)
    {
        Give<TalentBuff_Nordask>(BName.Nordask);
        match.m_gameTime._leftGameTimeSec = seconds;
        Assert.Equal(expected, Ask(Holder, BName.Nordask, SkillSpecParam.eSteal_rate), 0.02);
        Assert.Equal(1, Ask(Holder, BName.Nordask));
    }

    /// <summary>The second list, 0.125, joins in for shots in the last 30 seconds.</summary>
    [Fact]
    public void A_team_that_is_behind_catches_up()
    {
        var talent = Give<TalentBuff_PellorTime>(BName.PellorTime);
        List<double> rates = [];
        foreach (var (score, seconds) in new[] { (0, 40), (2, 40), (2, 20), (0, 20) })
        {
            match.m_awayScore = score;
            match.m_gameTime._leftGameTimeSec = seconds;
            talent.GameUpdate(Number.half);
            rates.Add(Ask(Holder, BName.PellorTime));
        }
        Assert.Equal([1.0, 1.5, 1.62, 1.0], rates);
    }
}
