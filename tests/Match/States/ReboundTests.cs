using static Courtlark.Match.Tests.ActionStage;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class ReboundTests
{
    readonly ActionStage stage = new();

    static void Jump(ActionStage stage, Player player, double height = 3)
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
            Jump(stage, jumper);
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
        Jump(stage, jumper);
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
        Jump(stage, jumper);
        jumper.m_StateMachine.SetState(State.eStand);
        jumper.m_StateMachine.m_curState!._UpdatePassiveStateTransaction(jumper.m_toSkillInstance);
        Assert.Equal(State.eRebound, jumper.CurState());
        jumper.m_toSkillInstance = null;
        jumper.m_StateMachine.SetState(State.eFallGround);
        stage.Step();
        Assert.Null(stage.Ball.m_picker);
        Assert.Equal(0u, jumper.mStatistics.data.rebound_times);
    }

    [Fact]
    public void A_tip_sends_the_ball_up_again_but_not_for_ever()
    {
        var player = stage.Home(0);
        stage.Place(player, 0, 8.5);
        Mark(player.m_animAttributes.m_reboundingBall, ActionClips.High, ("OnRebound", 6));
        for (var tip = 1; tip <= 3; tip++)
        {
            stage.DropRebound(0, 9);
            stage.Cast(player, Skill(Command.ReboundingBall, ActionClips.High, 900000, (SkillSpecParam.eRebound_dist, 2), (SkillSpecParam.eRebound_height, 3),
                (SkillSpecParam.eReboundingBall_maxTimes, 2), (SkillSpecParam.eReboundingBall_minHeight, 1), (SkillSpecParam.eReboundingBall_maxHeight, 1.5),
                (SkillSpecParam.eReboundingball_maxRadius, 1)));
            stage.Step(7);
            Assert.Equal(tip <= 2, stage.Ball.curVel.y > 3);
            Assert.Equal((BallState.eRebound, tip <= 2 ? tip : 0), (stage.Ball.m_ballState, player.mStatistics.RebouningBallTimes));
            player.m_StateMachine.SetState(State.eStand);
        }
    }

    [Fact]
    public void A_landing_knocks_over_the_rivals_around()
    {
        var (player, near, far) = (stage.Home(0), stage.Away(0), stage.Away(1));
        stage.Step(10);
        stage.Place(player, 0, 8.5);
        stage.Place(near, 0.5, 8.5);
        stage.Place(far, 1, 8.5);
        player.m_skillSystem.AddSkill(Skill(Command.ReboundFall, ActionClips.Low, 3010, (SkillSpecParam.eReboundFallDownRate, 1)), false, null);
        stage.DropRebound(0, 9);
        Jump(stage, player);
        stage.Step(6);
        Assert.Equal(player, stage.Ball.m_owner);
        player.m_StateMachine.m_curState!.OnGround();
        Assert.Equal((State.eReboundFallDown, State.eBoxoutKnocked, State.eStand), (player.CurState(), near.CurState(), far.CurState()));
    }

    /// <summary>The talent's draw succeeds three times in four for a much better rebounder.</summary>
    [Fact]
    public void A_loser_with_the_talent_knocks_the_ball_out_of_the_winners_hands()
    {
        var seeds = Enumerable.Range(1, 30).ToList();
        Assert.InRange(seeds.Count(seed => Punished(new(seed), hit: false)), 17, 28);
        Assert.All(seeds, seed => Assert.False(Punished(new(seed), hit: true)));
    }

    /// <param name="hit">The punisher is hit before his blow.</param>
    static bool Punished(ActionStage stage, bool hit)
    {
        var (winner, loser) = (stage.Home(0), stage.Away(0));
        loser.m_skillSystem.AddSkill(Skill(Command.Null, ActionClips.Low, GameConst.STRONGER_SANCTIONS), false, null);
        loser.m_buffSystem.AddTalentBuff((uint)SkillBuff.BName.StrongerSanctions);
        loser.m_finalAttrs!["rebound"] = winner.m_finalAttrs!["rebound"] + 60;
        stage.Place(winner, 0, 8.5);
        stage.Place(loser, 0.5, 7.5);
        stage.DropRebound(0, 9);
        Jump(stage, winner);
        Jump(stage, loser);
        stage.Step();
        if (hit)
            loser.m_StateMachine.SetState(State.eFallGround);
        stage.Step(10);
        Assert.False(stage.Ball.m_isStrongerSanctions);
        loser.m_finalAttrs!["rebound"] = winner.m_finalAttrs!["rebound"] + 60;
        var punished = winner.CurState() == State.eFallGround;
        Assert.Equal(punished ? null : winner, stage.Ball.m_owner);
        return punished;
    }
}
