using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class ContestTalentsTests : TalentTest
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

    [Fact]
    public void Failed_blocks_count_up_to_the_limit()
    {
        var talent = Give<TalentBuff_BackboardFool>(BName.BackboardFool);
        foreach (var success in new[] { false, false, true, false, false })
            talent.ActiveTalent(success);
        Assert.Equal(2.5, Ask(Holder, BName.BackboardFool));
    }

    [Theory]
    [InlineData(PositionType.PT_PF, 1.5, 1.0)]
    [InlineData(PositionType.PT_PG, 1.0, 1.5)]
    [InlineData(PositionType.PT_C, 1.5, 1.5)]
    public void A_mismatch_helps_forwards_and_guards_differently(PositionType position, double speed, double disturb)
    {
        var talent = Give<TalentBuff_AddMalPosition>(BName.AddMalPosition);
        Holder.m_position = position;
        Holder.m_defenseTarget = Rival;
        Rival.m_position = PositionType.PT_C;
        talent.OnAssumeDefendTarget();
        Assert.Equal(BState.None, talent.m_state);
        Rival.m_position = PositionType.PT_SG;
        talent.OnAssumeDefendTarget();
        Assert.Equal((speed, disturb), (Ask(Holder, BName.AddMalPosition, SkillSpecParam.eRunSpeed), Ask(Holder, BName.AddMalPosition, SkillSpecParam.eDisturb)));
    }
}
