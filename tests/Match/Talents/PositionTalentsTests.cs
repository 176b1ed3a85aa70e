using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class PositionTalentsTests : TalentTest
{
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

    /// <summary>Forwards in the own team: shots times 1.5; a small forward: anti-disturbance plus 20; two of the rivals' centres and guards: not there.</summary>
    [Fact]
    public void The_make_up_of_the_teams_counts()
    {
        var talent = Give<TalentBuff_BasketExpert>(BName.BasketExpert);
        var before = Holder.m_finalAttrs!["anti_disturb"];
        talent.GetAttrAddValue(Holder);
        Assert.Equal(before + 20, Holder.m_finalAttrs!["anti_disturb"]);
        Assert.Equal([1.5, 1.0], [Ask(Holder, BName.BasketExpert), Ask(Holder, BName.BasketExpert, SkillSpecParam.eRunSpeed)]);
    }
}
