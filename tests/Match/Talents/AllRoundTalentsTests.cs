using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class AllRoundTalentsTests : TalentTest
{
    /// <summary>Two conditions fit the shot rate, plus 0.25 and times 1.5.</summary>
    [Theory]
    [InlineData(60u, 60u, 1.5)]
    [InlineData(60u, 40u, 1.25)]
    [InlineData(40u, 40u, 1.0)]
    public void The_last_attribute_that_reaches_its_threshold_counts(uint first, uint second, double expected)
    {
        Give<TalentBuff_PlayerAddBuff_One>(BName.PlayerAddBuff_One);
        Holder.m_finalAttrs!["anti_disturb"] = first;
        Holder.m_finalAttrs!["control"] = second;
        Assert.Equal(expected, Ask(Holder, BName.PlayerAddBuff_One));
    }
}
