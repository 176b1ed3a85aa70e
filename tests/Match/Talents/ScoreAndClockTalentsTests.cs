using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class ScoreAndClockTalentsTests : TalentTest
{
    /// <summary>0.01 * margin² + 0.02 * margin + 0.03, for 8 points at most.</summary>
    [Theory]
    [InlineData(12, 3, 0, 1.83)]
    [InlineData(12, 3, 1, 1.0)]
    [InlineData(4, 6, 1, 1.11)]
    [InlineData(4, 6, 0, 1.0)]
    [InlineData(5, 5, 0, 1.0)]
    public void The_margin_drives_the_fighter(int own, int other, int index, double expected)
    {
        Give<TalentBuff_IndomitableFighter>(BName.IndomitableFighter);
        match.m_homeScore = own;
        match.m_awayScore = other;
        Assert.Equal(expected, Ask(Holder, BName.IndomitableFighter, index: index), 0.07);
    }

    [Theory]
    [InlineData(2, 2, true)]
    [InlineData(2, 5, true)]
    [InlineData(2, 4, false)]
    public void Certain_score_differences_are_controlled(int own, int other, bool active)
    {
        match.m_homeScore = own;
        match.m_awayScore = other;
        var talent = Give<TalentBuff_ScoreControlMaster>(BName.ScoreControlMaster);
        talent.SetBuffActive();
        Assert.Equal(active, talent.m_state == BState.Active);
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
}
