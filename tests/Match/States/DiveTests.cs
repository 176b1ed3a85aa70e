using static Courtlark.Match.Tests.ActionStage;
using CatchResult = Courtlark.Match.PlayerState_BodyThrowCatch.CatchResult;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class DiveTests
{
    readonly ActionStage stage = new();

    PlayerState_BodyThrowCatch Dive(Player player, double x, double rate = 1, bool passes = false)
    {
        stage.Place(player, x, 6);
        Mark(player.m_animAttributes.m_catch, ActionClips.Low, ("OnCatch", 6));
        (SkillSpecParam, double)[] pass = [(SkillSpecParam.eBodyThrowCatchPassDist, 6), (SkillSpecParam.eBodyThrowCatchPassAngle, 60)];
        stage.Cast(player, Skill(Command.BodyThrowCatch, ActionClips.Low, 900000,
            [(SkillSpecParam.eBodyThrowCatch_dist, 2), (SkillSpecParam.eBodyThrowCatch_rate, rate), .. passes ? pass : []]));
        return (PlayerState_BodyThrowCatch)player.m_StateMachine.GetState(State.eBodyThrowCatch)!;
    }

    void DropBall(double height = 0) => stage.Ball.SetInitPos(new(0, Metres(height), 6));

    [Theory]
    [InlineData(1.9, 1, 0, CatchResult.Success)]
    [InlineData(2.1, 1, 0, CatchResult.OutOfRange)]
    [InlineData(1.9, 1, 2.1, CatchResult.OutOfRange)]
    [InlineData(1.9, -0.1, 0, CatchResult.ProbalityFail)]
    public void A_dive_is_decided_on_entry(double distance, double rate, double height, CatchResult result)
    {
        DropBall(height);
        var dive = Dive(stage.Home(0), distance, rate);
        stage.Step();
        Assert.Equal(result, dive.m_result);
        stage.Step(6);
        Assert.Equal(result == CatchResult.Success ? stage.Home(0) : null, stage.Ball.m_owner);
    }

    [Fact]
    public void The_first_of_two_divers_gets_the_ball()
    {
        DropBall();
        var first = Dive(stage.Home(0), 1.5);
        var second = Dive(stage.Away(0), -1);
        stage.Step();
        Assert.Equal((CatchResult.Success, CatchResult.AlreadyTaken), (first.m_result, second.m_result));
    }

    [Fact]
    public void A_dive_can_pass_the_ball_on()
    {
        DropBall();
        stage.Place(stage.Home(1), -4, 6);
        Dive(stage.Home(0), 1.5, passes: true);
        stage.Step(7);
        Assert.Equal((BallState.eUseBall_Pass, stage.Home(1)), (stage.Ball.m_ballState, stage.Ball.m_catcher));
    }
}
