using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class ScreenTalentsTests : TalentTest
{
    /// <summary>The row's part of the court reaches from -2 to 2 and from 5 to 9, borders excluded.</summary>
    [Theory]
    [InlineData(0, 6, true)]
    [InlineData(2, 6, false)]
    [InlineData(0, 5, false)]
    public void Some_talents_need_a_place(int x, int z, bool active)
    {
        var talent = Give<TalentBuff_Tolbrand>(BName.Tolbrand);
        Holder.position = new(x, 0, z);
        talent.GameUpdate(Number.half);
        Assert.Equal(active, talent.m_state == BState.Active);
    }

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
