using static Courtlark.Match.Tests.ActionStage;
using State = Courtlark.Match.PlayerState.State;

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

    [Theory]
    [InlineData(true, true)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void A_screen_of_either_side_stops_only_rivals_on_their_way_past_it(bool home, bool isRival)
    {
        var (screener, rival, mate) = home ? (stage.Home(0), stage.Away(0), stage.Home(1)) : (stage.Away(0), stage.Home(0), stage.Away(1));
        var runner = isRival ? rival : mate;
        (screener.m_team.m_role, rival.m_team.m_role) = (GameMatch.MatchRole.eOffense, GameMatch.MatchRole.eDefense);
        stage.Place(screener, 0, 5);
        stage.Place(runner, 0, 7);
        stage.Cast(screener, Skill(Command.PickAndRoll, ActionClips.Low, 900000, (SkillSpecParam.ePickAndRoll_range, 1)));
        runner.m_moveHelper.MoveTo(new(0, 0, 3));
        for (var i = 0; i < 20 && runner.CurState() != State.eBePickAndRoll; i++)
            stage.Step();
        Assert.Equal(isRival, runner.CurState() == State.eBePickAndRoll);
    }

    [Fact]
    public void A_jump_into_the_screen_lands_there_and_knocks_over_who_is_in_the_way()
    {
        var (screener, rival) = (stage.Home(0), stage.Away(0));
        stage.Step(10);
        stage.Place(screener, 0, 5);
        stage.Place(rival, 0, 5.8);
        var jump = (PlayerState_PickAndRollJump)screener.m_StateMachine.GetState(State.ePickAndRollJump)!;
        jump.m_targetPosition = new(0, 0, 7);
        stage.Cast(screener, Skill(Command.PickAndRoll, $"L:{ActionClips.High}&R:{ActionClips.Low}", 900000, (SkillSpecParam.ePickAndRoll_jump_dist, 3)));
        stage.Step();
        Assert.Equal((State.ePickAndRollJump, State.eBoxoutKnocked), (screener.CurState(), rival.CurState()));
        stage.Step(20);
        Assert.Equal(State.ePickAndRoll, screener.CurState());
        Assert.Equal(new(0, 0, 7), screener.position);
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
