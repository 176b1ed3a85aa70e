using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class BoxoutTalentsTests : TalentTest
{
    [Fact]
    public void A_bonus_on_call_lasts_for_the_time_of_its_row()
    {
        var talent = new TalentBuff_BoxoutAddHedgingDist(Holder, 2056, Number.one);
        Holder.m_buffSystem.AddBuff(talent, 2056);
        talent.ActiveTalent();
        Assert.Equal((BState.Active, Number.two), (talent.m_state, talent.m_remaintime));
        Assert.Equal(1.5, Ask(Holder, BName.BoxoutAddHedgingDist));
        talent.DisActiveTalent();
        Assert.Equal(1, Ask(Holder, BName.BoxoutAddHedgingDist));
    }
}
