using static Courtlark.Match.Tests.ActionStage;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class ReboundTests
{
    readonly ActionStage stage = new();

    void Jump(Player player, double height = 3)
    {
        Mark(player.m_animAttributes.m_rebound, ActionClips.High, ("OnRebound", 6));
        stage.Cast(player, Skill(Command.Rebound, ActionClips.High, 900000, (SkillSpecParam.eRebound_dist, 2), (SkillSpecParam.eRebound_height, height)));
    }

    [Fact]
    public void The_nearest_of_four_jumpers_gets_the_ball()
    {
        Player[] jumpers = [stage.Home(0), stage.Away(0), stage.Away(1), stage.Away(2)];
        stage.Place(jumpers[0], 0, 9.5);
        stage.Place(jumpers[1], 1, 8);
        stage.Place(jumpers[2], -1, 8);
        stage.Place(jumpers[3], 0, 7.5);
        stage.DropRebound(0, 9);
        foreach (var jumper in jumpers)
            Jump(jumper);
        stage.Step();
        Assert.All(jumpers, jumper => Assert.Equal(State.eRebound, jumper.CurState()));
        Assert.Equal(jumpers[0], stage.Ball.m_picker);

        stage.Step(10);
        Assert.Equal(jumpers[0], stage.Ball.m_owner);
        Assert.Equal(["eRebound"], stage.Events.Where(name => name == "eRebound"));
        Assert.Equal([1u, 0, 0, 0], jumpers.Select(jumper => jumper.mStatistics.data.valid_rebound_times));
        Assert.All(jumpers, jumper => Assert.Equal(1u, jumper.mStatistics.data.rebound_times));
    }

    [Theory]
    [InlineData(0.5, PlayerState_Rebound.FailReason.TooEarly)]
    [InlineData(-9, PlayerState_Rebound.FailReason.TooLate)]
    public void A_badly_timed_jump_says_why(double speed, PlayerState_Rebound.FailReason reason)
    {
        var jumper = stage.Home(0);
        stage.Place(jumper, 0, 8);
        stage.DropRebound(0, 9, 0.6);
        stage.Ball.Tipoff(new(0, Metres(speed), 0));
        Jump(jumper);
        stage.Step();
        var rebound = (PlayerState_Rebound)jumper.m_StateMachine.GetState(State.eRebound)!;
        Assert.Equal((false, true, reason), (rebound.m_success, rebound.tooLate, rebound.m_reason));
        stage.Step(30);
        Assert.Null(stage.Ball.m_owner);
    }

    [Fact]
    public void A_jumper_who_is_hit_before_the_judgment_claims_nothing()
    {
        var jumper = stage.Home(0);
        stage.Place(jumper, 0, 8.5);
        stage.DropRebound(0, 9);
        Jump(jumper);
        jumper.m_StateMachine.SetState(State.eStand);
        jumper.m_StateMachine.m_curState!._UpdatePassiveStateTransaction(jumper.m_toSkillInstance);
        Assert.Equal(State.eRebound, jumper.CurState());
        jumper.m_toSkillInstance = null;
        jumper.m_StateMachine.SetState(State.eFallGround);
        stage.Step();
        Assert.Null(stage.Ball.m_picker);
        Assert.Equal(0u, jumper.mStatistics.data.rebound_times);
    }
}
