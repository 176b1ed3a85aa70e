using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class SpeedTalentsTests : TalentTest
{
    /// <summary>A forward rushes for two seconds, 1.5 times as fast, for 10 of his stamina.</summary>
    [Theory]
    [InlineData(10, 2, 1.5)]
    [InlineData(9, 2, 1.0)]
    [InlineData(10, 3, 1.0)]
    public void A_call_for_the_ball_starts_a_sprint(int stamina, int distance, double expected)
    {
        var talent = Give<TalentBuff_RequireBallRush>(BName.RequireBallRush);
        Holder.m_stamina.m_curStamina = stamina;
        foreach (var mate in match.m_homeTeam)
            mate.position = Vector3.zero;
        Holder.position = new(distance, 0, 0);
        talent.ActiveTalent(PositionType.PT_SF);
        Assert.Equal(expected, Ask(Holder, BName.RequireBallRush, SkillSpecParam.eRunSpeed));
    }
}
