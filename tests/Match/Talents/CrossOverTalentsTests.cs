using static Courtlark.Match.SkillBuff;
using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class CrossOverTalentsTests : TalentTest
{
    [Fact]
    public void Whoever_has_beaten_his_defender_shoots_better_as_long_as_the_ball_is_in_use()
    {
        var talent = Give<TalentBuff_CrossOver>(BName.CrossOver);
        var move = (PlayerState_CrossOver)Holder.m_StateMachine.GetState(State.eCrossOver)!;
        Ball.m_ballState = BallState.eUseBall;
        talent.OnExitState(move);
        Assert.Equal(1, Ask(Holder, BName.CrossOver));
        move.crossSucess = true;
        talent.OnExitState(move);
        talent.GameUpdate(match.deltaTime);
        Assert.Equal(1.5, Ask(Holder, BName.CrossOver));
        Ball.m_ballState = BallState.eLoseBall;
        talent.GameUpdate(match.deltaTime);
        Assert.Equal(1, Ask(Holder, BName.CrossOver));
    }

    /// <summary>The row's factor for speed is 1.5: after two crossovers it counts as 3, twice.</summary>
    [Fact]
    public void Crossovers_wear_on_the_crosser()
    {
        Give<TalentBuff_DefendPose>(BName.DefendPose);
        var feedback = Rival.m_buffSystem.Get<FeedBackBuff_DefendPose>()!;
        feedback.OnEvent(AnimEvent.eCrossOver, Rival, null);
        feedback.OnEvent(AnimEvent.eCrossOver, Rival, null);
        Assert.Equal([2.0, 9.0], [Ask(Rival, BName.FeedBack_DefendPose), Ask(Rival, BName.FeedBack_DefendPose, SkillSpecParam.eRunSpeed)]);
    }
}
