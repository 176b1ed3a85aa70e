using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class ContactTalentsTests : TalentTest
{
    /// <summary>The row pairs 30 with 0.2 and 10 with 0.5; the thresholds are sorted, the chances are not.</summary>
    [Theory]
    [InlineData(5u, 0.2)]
    [InlineData(20u, 0.5)]
    [InlineData(90u, 0.5)]
    public void A_falling_player_may_still_pass(uint control, double expected)
    {
        var talent = Give<TalentBuff_limitPass>(BName.limitPass);
        Assert.False(talent.TryActiveBuff());
        Holder.m_finalAttrs!["control"] = control;
        Holder.m_ball = Ball;
        Place(Holder, Mate, 2);
        var passes = Enumerable.Range(0, 1000).Count(_ => talent.TryActiveBuff());
        Assert.Equal(expected, passes / 1000.0, 0.06);
        Assert.Equal(Mate, talent.CurPassTartget);
    }
}
