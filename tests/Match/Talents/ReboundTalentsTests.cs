using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class ReboundTalentsTests : TalentTest
{
    /// <summary>From 3 points ahead times 1.5, from 3 behind plus 0.25.</summary>
    [Theory]
    [InlineData(5, 2, 1.5)]
    [InlineData(4, 2, 1.0)]
    [InlineData(2, 2, 1.0)]
    [InlineData(2, 5, 1.25)]
    [InlineData(3, 5, 1.0)]
    public void The_score_counts_after_a_tip(int own, int other, double expected)
    {
        Give<TalentBuff_ReboundingPassAndBoxout>(BName.ReboundingPassAndBoxout);
        match.m_homeScore = own;
        match.m_awayScore = other;
        Assert.Equal(expected, Ask(Holder, BName.ReboundingPassAndBoxout));
    }
}
