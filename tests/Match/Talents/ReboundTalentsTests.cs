using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class ReboundTalentsTests : TalentTest
{
    [Fact]
    public void Misses_from_the_middle_distance_build_up()
    {
        var talent = Give<TalentBuff_Ostrel>(BName.Ostrel);
        foreach (var area in new[] { Area.eMiddle, Area.eFar, Area.eMiddle, Area.eMiddle, Area.eMiddle })
            Shoot(talent, Holder, false, area);
        Assert.Equal(2.5, Ask(Holder, BName.Ostrel));
        Shoot(talent, Holder, true);
        Assert.Equal(1, Ask(Holder, BName.Ostrel));
    }

    [Fact]
    public void The_second_wind_needs_a_rest_in_between()
    {
        var talent = Give<TalentBuff_ExtremeOverdraft>(BName.ExtremeOverdraft);
        var stamina = Holder.m_stamina;
        List<BState> states = [];
        void Step(int share, Number seconds)
        {
            stamina.m_curStamina = stamina.m_maxStamina * share / 10;
            talent.GameUpdate(seconds);
            states.Add(talent.m_state);
        }
        Step(10, 1);
        Step(1, 1);
        Step(1, 3);
        Step(1, 1);
        Step(5, 1);
        Step(1, 1);
        Step(10, 1);
        Step(10, 1);
        Step(1, 1);
        Assert.Equal([BState.None, BState.Active, BState.None, BState.None, BState.None, BState.None, BState.None, BState.None, BState.Active], states);
    }
}
