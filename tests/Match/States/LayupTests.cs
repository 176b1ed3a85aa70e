using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class LayupTests
{
    readonly GameMatch match = TestMatch.Begin(TestMatch.Data(MatchType.MT_NORMAL));
    readonly Player shooter;
    readonly Player defender;
    readonly PlayerState_Layup layup;

    public LayupTests()
    {
        match.StepTo(MatchState.State.eTipOff);
        shooter = match.m_homeTeam.m_members[0];
        defender = match.m_awayTeam.m_members[0];
        layup = (PlayerState_Layup)shooter.m_StateMachine.GetState(State.eLayup)!;
        var rim = match.mCurScene.mBasket.m_vShootTarget;
        shooter.position = new Vector3(rim.x, 0, rim.z - 2);
        defender.position = new Vector3(rim.x, 0, 0);
        shooter.GrabBall(match.mCurScene.mBall!, false);
        match.playerMgr.GameLateUpdate(match.deltaTime);
        shooter.m_toSkillInstance = shooter.m_skillSystem.GetBasicSkillsByCommand(Command.Layup)![0];
    }

    PrecNumber Judge()
    {
        shooter.m_StateMachine.SetState(State.eLayup, true);
        match.Step();
        return layup.m_layupRate;
    }

    [Fact]
    public void The_rate_is_fixed_once_all_players_have_moved()
    {
        Assert.Equal(PrecNumber.zero, layup.m_layupRate);
        // 0.001 for each of 105 points, and 0.4.
        Assert.Equal(0.505, (double)Judge(), 0.001);
        Assert.False(layup.hasDisturb);

        for (var i = 0; i < 20 && shooter.m_bWithBall; i++)
            match.Step();
        Assert.Equal((true, true, shooter), (layup.m_bShootOut, match.mCurScene.mBall!.m_isLayup, match.mCurScene.mBall.m_actor));
    }

    [Fact]
    public void A_defender_takes_his_share()
    {
        defender.position = shooter.position + new Vector3(0, 0, 1);
        match.playerMgr.GameLateUpdate(match.deltaTime);
        Assert.NotEqual(AOD.Zone.eInvalid, shooter.m_AOD.GetStateByPlayer(defender));
        Assert.InRange((double)Judge(), 0.1, 0.45);
        Assert.True(layup.hasDisturb);
    }

    [Fact]
    public void A_layup_that_was_broken_off_in_its_first_step_is_not_judged()
    {
        shooter.m_StateMachine.SetState(State.eLayup, true);
        shooter.m_StateMachine.SetState(State.eStand, true);
        using var log = new LogCapture();
        match.Step();
        Assert.Equal(PrecNumber.zero, layup.m_layupRate);
        Assert.True(shooter.m_moveCollider.enabled);
    }

    [Fact]
    public void The_run_up_goes_on_when_the_clip_before_lands()
    {
        var stage = new ActionStage();
        var runner = stage.Home(0);
        ActionStage.Mark(runner.m_animAttributes.m_layupNear, ActionClips.High, ("OnLeaveGround", 15), ("OnLayupShot", 21));
        runner.m_animAttributes.m_layupNear[ActionClips.High].keyFrame.Add(new PlayerAnimAttribute.KeyFrame_MoveToStartPos("MoveToStartPos", 12, new(1, 0, 0)));
        stage.Place(runner, 0, 8);
        stage.GiveBall(runner);
        stage.Cast(runner, ActionStage.Skill(Command.Layup, ActionClips.High));
        stage.Step(2);
        var start = runner.position.z;
        runner.eventHandler.GetEventTrigger("OnGround")!(null);
        stage.Step();
        Assert.True(runner.position.z > start);
    }
}
