using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

/// <summary>The attacker backs down toward the basket, with the defender right behind him. Strengths decide who is pushed.</summary>
public class PostUpTests
{
    readonly ActionStage stage = new();
    readonly Player attacker;
    readonly Player defender;

    public PostUpTests()
    {
        (attacker, defender) = (stage.Home(0), stage.Away(0));
        stage.Place(attacker, 0, 4);
        stage.Place(defender, 0, 4.8);
        stage.GiveBall(attacker);
        attacker.m_eHandWithBall = Player.HandWithBall.eLeft;
    }

    readonly SkillInstance push = ActionStage.Skill(Command.BackToBack, "clutchRunL");

    void Push(int strength)
    {
        attacker.m_finalAttrs!["strength"] = (uint)strength;
        defender.m_finalAttrs!["strength"] = 100;
        attacker.m_StateMachine.SetState(State.eBackToBackForward);
        Step(push, 0);
    }

    void Step(SkillInstance? skill, int direction)
    {
        attacker.m_dir = direction;
        attacker.m_toSkillInstance = skill;
        foreach (var player in (Player[])[attacker, defender])
            player.GameUpdate(stage.Match.deltaTime);
        stage.Match.playerMgr.GameLateUpdate(stage.Match.deltaTime);
    }

    [Theory]
    [InlineData(400, true)]
    [InlineData(10, false)]
    public void The_stronger_one_pushes(int strength, bool wins)
    {
        Push(strength);
        Assert.Equal((State.eBackCompete, State.eBackBlock), (attacker.CurState(), defender.CurState()));
        Assert.Equal(wins ? attacker.index : defender.index, stage.Match.m_context.m_backToBackWinnerIndex);
        Assert.False(attacker.m_stamina.m_bEnableRecover);
        var start = attacker.position.z;
        for (var step = 0; step < 5; step++)
            Step(push, 0);
        Assert.Equal(wins, attacker.position.z > start);
    }

    [Fact]
    public void Letting_go_frees_both()
    {
        Push(400);
        Step(null, -1);
        Assert.Equal(State.eBackToStand, attacker.CurState());
        for (var step = 0; step < 20; step++)
            Step(null, -1);
        Assert.Equal((State.eStand, State.eStand), (attacker.CurState(), defender.CurState()));
        Assert.True(attacker.m_stamina.m_bEnableRecover && defender.m_moveCollider.enabled);
    }

    /// <summary>The defender guesses the wrong side. Afterwards he can move again, whomever he guards by then.</summary>
    [Fact]
    public void A_turn_out_beats_a_defender_on_the_wrong_foot()
    {
        Push(400);
        Step(null, -1);
        attacker.m_stamina.m_curStamina = 60;
        defender.m_dir = 12;
        Step(null, 4);
        Assert.Equal(State.eBackTurnRun, attacker.CurState());
        defender.m_dir = 4;
        Step(null, 4);
        if (defender.m_enableMovement)
        {
            defender.m_dir = 12;
            Step(null, 4);
        }
        Assert.False(defender.m_enableMovement);
        attacker.m_defenseTarget = stage.Away(1);
        attacker.m_StateMachine.SetState(State.eStand);
        Assert.Equal((true, State.eCrossed), (defender.m_enableMovement, defender.CurState()));
    }
}
