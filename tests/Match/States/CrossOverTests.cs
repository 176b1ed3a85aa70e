using static Courtlark.Match.Tests.ActionStage;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class CrossOverTests
{
    readonly ActionStage stage = new();
    readonly Player crosser;
    readonly Player defender;

    public CrossOverTests()
    {
        (crosser, defender) = (stage.Home(0), stage.Away(0));
        stage.Place(crosser, 0, 5);
        stage.Place(defender, 0, 6.5);
        stage.GiveBall(crosser);
        Mark(crosser.m_animAttributes.m_crossOver, ActionClips.Low, ("blockable", 3));
    }

    /// <summary>To the left, that is toward -x, with the basket ahead.</summary>
    PlayerState_CrossOver Cross(int steps)
    {
        var skill = Skill(Command.CrossOver, ActionClips.Low);
        skill.skill.actions[0].inputs[0] = new() { moveDir = EDirection.eLeft, cmd = Command.CrossOver };
        stage.Cast(crosser, skill);
        stage.Step(steps);
        return (PlayerState_CrossOver)crosser.m_StateMachine.GetState(State.eCrossOver)!;
    }

    /// <summary>Input directions run clockwise in sixteenths: 4 is +x, 12 is -x.</summary>
    [Theory]
    [InlineData(4, State.eCrossed, true)]
    [InlineData(12, State.eDefenseCross, false)]
    public void A_defender_is_judged_by_the_way_he_steps(int input, State reaction, bool beaten)
    {
        defender.m_curInputDir = input;
        var cross = Cross(4);
        Assert.Equal((reaction, beaten), (defender.CurState(), cross.crossSucess));
        Assert.Equal(beaten ? 1u : 0, crosser.mStatistics.data.success_cross_times);
        Assert.Equal(beaten ? 0u : 1, defender.mStatistics.data.defense_cross_times);
    }

    [Theory]
    [InlineData(1000, State.eCrossed)]
    [InlineData(10, State.eDefenseCross)]
    public void One_who_stands_still_is_judged_by_a_draw_after_the_window(int control, State reaction)
    {
        defender.m_curInputDir = -1;
        crosser.m_finalAttrs!["control"] = (uint)control;
        Cross(9);
        Assert.Equal(State.eStand, defender.CurState());
        stage.Step(3);
        Assert.Equal(reaction, defender.CurState());
    }

    [Fact]
    public void Nobody_reacts_beyond_its_reach()
    {
        stage.Place(defender, 0, 7.7);
        defender.m_curInputDir = 4;
        Cross(15);
        Assert.Equal(State.eStand, defender.CurState());
    }
}
