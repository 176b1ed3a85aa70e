using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class CatchTalentsTests : TalentTest
{
    /// <summary>The table gives each card an effect: 11 steadies, 13 helps the shot, 15 does both, 12 and 14 do nothing here.</summary>
    [Fact]
    public void Every_ball_brings_a_card()
    {
        var talent = Give<TalentBuff_CardSage>(BName.CardSage);
        List<double> seen = [];
        for (var draw = 0; draw < 200; draw++)
        {
            Ball.m_ballState = BallState.eUseBall;
            Ball.m_owner = Holder;
            talent.OnGrabBall(Ball, true);
            var card = (Ask(Holder, BName.CardSage), Ask(Holder, BName.CardSage, SkillSpecParam.eAnti_disturb));
            Assert.Equal(talent.curEffectId switch
            {
                11 => (1.0, 1.25),
                13 => (1.5, 1.0),
                15 => (1.5, 1.25),
                _ => (1.0, 1.0),
            }, card);
            seen.Add(talent.curEffectId);
        }
        Assert.Equal([11, 12, 13, 14, 15], seen.Distinct().Order());
        talent.OnDropBall(Ball);
        Assert.Equal(1, Ask(Holder, BName.CardSage));
    }
}
