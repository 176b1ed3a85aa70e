using static Courtlark.Match.SkillBuff;

namespace Courtlark.Match.Tests;

public class ChargeTalentsTests : TalentTest
{
    [Fact]
    public void A_charge_needs_a_second_of_standing_still_and_goes_with_the_pass()
    {
        var talent = Give<TalentBuff_AccumulatePowerHit>(BName.AccumulatePowerHit);
        var quarter = new Number(0, 250);
        int StepsToCharge()
        {
            for (var step = 1; step < 10; step++)
            {
                talent.GameUpdate(quarter);
                if (talent.IsActiveBuff())
                    return step;
            }
            return 0;
        }

        Holder.area = Area.eNear;
        Holder.m_ball = Ball;
        Assert.Equal(0, StepsToCharge());
        Holder.area = Area.eFar;
        Assert.Equal(4, StepsToCharge());

        Holder.m_ball = null;
        var taken = Mate.m_buffSystem.Get<FeedBackBuff_AccumulatePowerHit>()!;
        taken.TryActiveBuff();
        talent.GameUpdate(quarter);
        Assert.Equal((BState.InActive, BState.Active), (talent.m_state, taken.m_state));
        taken.OnDropBall(Ball);
        taken.TryActiveBuff();
        Assert.Equal(BState.InActive, taken.m_state);
    }
}
