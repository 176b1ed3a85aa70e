using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class FightingBloodlineTalentsTests : TalentTest
{
    /// <summary>One is for shooters and needs a shot straight from a catch, the other for play under the basket.</summary>
    [Fact]
    public void A_goal_wakes_one_bloodline_and_puts_the_other_to_sleep()
    {
        var one = Give<TalentBuff_FightingBloodline_One>(BName.FightingBloodline_One);
        var two = Give<TalentBuff_FightingBloodline_Two>(BName.FightingBloodline_Two);
        List<(double, double)> rates = [];
        void Catch(State next)
        {
            one.OnEvent(AnimEvent.eCatchPassBall, Holder, null);
            one.OnEnterState(null, Holder.m_StateMachine.GetState(next)!);
            rates.Add((Ask(Holder, BName.FightingBloodline_One), Ask(Holder, BName.FightingBloodline_Two)));
        }
        foreach (var dunk in new[] { false, true })
        {
            Goal(one, Holder, dunk);
            Goal(two, Holder, dunk);
            Catch(State.eRun);
            Catch(State.eShoot);
        }
        Assert.Equal([(1.0, 1.0), (1.5, 1.0), (1.0, 1.5), (1.0, 1.5)], rates);
    }
}
