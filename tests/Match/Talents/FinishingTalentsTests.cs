using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match.Tests;

public class FinishingTalentsTests : TalentTest
{
    [Theory]
    [InlineData(29, false)]
    [InlineData(31, true)]
    [InlineData(59, true)]
    [InlineData(61, false)]
    [InlineData(121, true)]
    [InlineData(151, false)]
    public void Diagonal_shots_are_better(int degrees, bool active)
    {
        var angle = Math.Deg2Rad(degrees);
        Assert.Equal(active, TalentBuff_TruthOfShoot.IsDiagonal(Vector3.Angle(new(Math.Cos(angle), 0, Math.Sin(angle)), Vector3.right)));
    }

    [Fact]
    public void Goals_feed_vengeance_whatever_the_row_says()
    {
        var talent = Give<TalentBuff_Vengeance>(BName.Vengeance);
        Shoot(talent, Holder, true);
        Shoot(talent, Holder, false);
        talent.OnEvent(AnimEvent.eDunk, Holder, true);
        Assert.Equal([2.0, 4.0], [Ask(Holder, BName.Vengeance), Ask(Holder, BName.Vengeance, SkillSpecParam.eRunSpeed)]);
    }
}
