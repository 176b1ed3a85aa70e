using static Courtlark.Match.Tests.ActionStage;
using FailReason = Courtlark.Match.PlayerState_Block.FailReason;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class BlockTests
{
    readonly ActionStage stage = new();
    readonly Player shooter;
    readonly Player blocker;

    public BlockTests()
    {
        (shooter, blocker) = (stage.Home(0), stage.Away(0));
        stage.Place(shooter, 0, 10.8);
        stage.Place(blocker, 0, 12.2);
        stage.GiveBall(shooter);
        blocker.m_finalAttrs!["block"] = 1000;
        Mark(blocker.m_animAttributes.m_block, ActionClips.High, ("OnBlock", 6));
    }

    PlayerState_Block Block(params (SkillSpecParam, double)[] parameters)
    {
        stage.Cast(blocker, Skill(Command.Block, ActionClips.High, 900001, [(SkillSpecParam.eBlock_front_dist, 3), .. parameters]));
        stage.Step();
        Assert.Equal(State.eBlock, blocker.CurState());
        return (PlayerState_Block)blocker.m_StateMachine.GetState(State.eBlock)!;
    }

    /// <summary>A dunk of a second: the ball is at the rim in frame 21, and can be blocked from frame 3 to 15.</summary>
    void Dunk(int steps)
    {
        Mark(shooter.m_animAttributes.m_dunkNear, ActionClips.High, ("OnDunk", 21), ("blockable", 3));
        stage.Cast(shooter, Skill(Command.Dunk, ActionClips.High));
        stage.Step(steps);
        Assert.Equal(State.eDunk, shooter.CurState());
    }

    [Theory]
    [InlineData(1, FailReason.TooEarly, false)]
    [InlineData(6, FailReason.None, true)]
    [InlineData(11, FailReason.InvalidBallShotState, false)]
    public void A_dunk_is_blocked_early_in_time_or_late(int steps, FailReason reason, bool success)
    {
        Dunk(steps);
        var block = Block();
        Assert.Equal((success, reason), (block.m_success, block.m_failReason));
        stage.Step(6);
        Assert.Equal(success, stage.Events.Contains("eBlock:True"));
        Assert.Equal(success, shooter.CurState() == State.eFallGround);
        Assert.Equal(success, stage.Ball.m_ballState == BallState.eLoseBall && stage.Ball.m_owner == null);
    }

    [Fact]
    public void A_grabbing_block_keeps_the_ball()
    {
        Dunk(6);
        Assert.True(Block((SkillSpecParam.eBlockGrabProb, 1)).BlockAndGrabBall);
        stage.Step(6);
        Assert.Equal(blocker, stage.Ball.m_owner);
        Assert.Equal(State.eFallGround, shooter.CurState());
    }

    [Fact]
    public void Nothing_is_judged_against_a_player_who_only_holds_the_ball()
    {
        var block = Block();
        Assert.Equal((false, FailReason.None), (block.m_success, block.m_failReason));
        Assert.Equal((1u, 0u), (blocker.mStatistics.data.block_times, blocker.mStatistics.data.valid_block_times));
        Assert.Equal(shooter, stage.Ball.m_owner);
    }
}
