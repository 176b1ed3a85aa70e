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
}
