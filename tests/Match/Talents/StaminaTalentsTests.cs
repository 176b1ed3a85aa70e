using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class StaminaTalentsTests : TalentTest
{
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
