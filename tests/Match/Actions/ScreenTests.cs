using State = Courtlark.Match.PlayerState.State;
using static Courtlark.Match.Tests.ActionStage;

namespace Courtlark.Match.Tests;

public class ScreenTests
{
    readonly ActionStage stage = new();

    [Fact]
    public void A_screen_holds_as_long_as_the_command_and_pays_for_each_contact()
    {
        var (screener, runner) = (stage.Home(0), stage.Away(0));
        stage.Place(screener, 0, 5);
        var skill = Skill(Command.PickAndRoll, ActionClips.Low, 900000, (SkillSpecParam.ePickAndRoll_range, 1));
        skill.curLevel!.stama = 10;
        stage.Cast(screener, skill);
        stage.Step(10);
        Assert.Equal(State.ePickAndRoll, screener.CurState());

        var stamina = screener.m_stamina.m_curStamina;
        var screen = (PlayerState_PickAndRoll)screener.m_StateMachine.m_curState!;
        screen.OnCollided(runner);
        screen.OnCollided(runner);
        Assert.True(screen.m_bOnCollide);
        Assert.Equal(stamina - 10, screener.m_stamina.m_curStamina);
        Assert.Equal(1u, screener.mStatistics.pick_and_role_times);

        stage.Step(12);
        Assert.Equal(State.eStand, screener.CurState());
        Assert.True(screener.m_stamina.m_bEnableRecover);
    }

    [Fact]
    public void The_stick_decides_about_a_post_up()
    {
        var player = stage.Home(0);
        stage.Place(player, 0, 5);
        stage.GiveBall(player);
        stage.Cast(player, Skill(Command.BackToBack, ActionClips.Low));
        player.m_StateMachine.Update(stage.Match.deltaTime);
        Assert.Equal(State.eBackToBack, player.CurState());
        player.m_toSkillInstance = null;
        Assert.Equal(State.eBackToBack, After(-Vector3.forward));
        Assert.Equal(State.eBackToBackForward, After(Vector3.forward));
        player.m_toSkillInstance = Skill(Command.BackToBack, ActionClips.Low);
        player.m_StateMachine.SetState(State.eBackToBack);
        player.m_toSkillInstance = null;
        Assert.Equal(State.eBackToStand, After(Vector3.right));

        State? After(Vector3 stick)
        {
            player.moveDirection = stick;
            player.m_StateMachine.Update(Number.zero);
            return player.CurState();
        }
    }
}
