using static Courtlark.Match.Tests.ActionStage;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class PassTests
{
    readonly ActionStage stage = new();
    readonly Player passer;
    readonly Player catcher;
    readonly Player defender;

    public PassTests()
    {
        (passer, catcher, defender) = (stage.Home(0), stage.Home(1), stage.Away(0));
        stage.Place(passer, -3, 5);
        stage.Place(catcher, 3, 5);
        stage.GiveBall(passer);
        Mark(passer.m_animAttributes.m_pass, ActionClips.Low, ("OnPass", 9));
        passer.m_passTarget = catcher;
    }

    /// <summary>A defender who always goes for the ball and catches or deflects it.</summary>
    void Guard(bool catches, double x = 0)
    {
        stage.Place(defender, x, 5.2);
        defender.m_finalAttrs!["interception"] = 2000;
        Mark(defender.m_animAttributes.m_interception, ActionClips.Low, ("OnBlock", 3));
        defender.m_skillSystem.AddSkill(Skill(Command.Interception, ActionClips.Low, 900001,
            (SkillSpecParam.eInterception_dist, 1), (SkillSpecParam.eInterception_get_ball_rate, catches ? 1 : 0)), false, null);
    }

    void Pass(uint skill = 900000) =>
        stage.Cast(passer, Skill(Command.Pass, ActionClips.Low, skill, (SkillSpecParam.ePass_speed, 10)));

    [Fact]
    public void The_ball_leaves_at_the_key_frame()
    {
        Pass();
        stage.Step(4);
        Assert.Equal((State.ePass, true), (passer.CurState(), passer.m_bWithBall));
        stage.Step(4);
        Assert.Equal((BallState.eUseBall_Pass, catcher), (stage.Ball.m_ballState, stage.Ball.m_catcher));
        Assert.Contains("ePass", stage.Events);
        stage.Step(20);
        Assert.Null(passer.m_passTarget);
        Assert.Equal(State.eStand, passer.CurState());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_defender_on_the_line_intercepts(bool catches)
    {
        Guard(catches);
        Pass();
        stage.Step();
        Assert.Equal(State.eInterception, defender.CurState());
        stage.Step(40);
        Assert.Contains("eIntercepted", stage.Events);
        Assert.Equal(catches ? defender : null, stage.Ball.m_owner);
        Assert.NotEqual(State.eInterception, defender.CurState());
        Assert.True(defender.m_enableMovement);
    }

    [Theory]
    [InlineData(-5, 900000)]
    [InlineData(5, 900000)]
    [InlineData(0, 7301)]
    public void Nobody_intercepts_from_behind_or_a_far_throw(double x, uint skill)
    {
        Guard(true, x);
        Pass(skill);
        stage.Step();
        Assert.Equal(State.ePass, passer.CurState());
        Assert.Equal(State.eStand, defender.CurState());
    }

    [Theory]
    [InlineData(MatchState.State.eFoul, true)]
    [InlineData(MatchState.State.eBegin, false)]
    [InlineData(MatchState.State.eOver, false)]
    public void An_interceptor_may_do_no_more_than_all_others_when_play_ends(MatchState.State phase, bool movement)
    {
        Guard(true);
        Pass();
        stage.Step(8);
        Assert.Equal(State.eInterception, defender.CurState());
        stage.Match.m_stateMachine.SetState(phase);
        stage.Step(30);
        Assert.NotEqual(State.eInterception, defender.CurState());
        Assert.All(stage.Match.playerMgr.m_Players, player => Assert.Equal((movement, false), (player.m_enableMovement, player.m_enableAction)));
    }

    [Fact]
    public void A_passer_who_is_hit_lets_the_interceptor_go()
    {
        Guard(true);
        Pass();
        stage.Step(2);
        Assert.Equal(State.eInterception, defender.CurState());
        passer.m_StateMachine.SetState(State.eKnocked);
        Assert.Equal(State.eStand, defender.CurState());
        Assert.True(defender.m_enableMovement);
        Assert.Equal(passer, stage.Ball.m_owner);
        Assert.DoesNotContain("eIntercepted", stage.Events);
    }

    [Fact]
    public void An_interceptor_who_is_hit_still_gets_the_ball_in_flight()
    {
        Guard(true);
        Pass();
        stage.Step(8);
        Assert.Equal(BallState.eUseBall_Pass, stage.Ball.m_ballState);
        defender.m_StateMachine.SetState(State.eFallGround);
        Assert.Equal((State.eFallGround, defender), (defender.CurState(), stage.Ball.m_owner));
    }
}
