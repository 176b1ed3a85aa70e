using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class MovementTests
{
    readonly ActionStage stage = new();
    readonly Player player;

    public MovementTests() => player = stage.Home(0);

    State? Movement => player.m_StateMachine.GetCurState(ParallalLayer.eMovement)?.m_eState;

    /// <summary>The player's own step, with the stick where it is told.</summary>
    void Steer(int direction, MoveType moveType, int steps = 1)
    {
        for (var step = 0; step < steps; step++)
        {
            player.m_dir = direction;
            player.m_moveType = moveType;
            player.GameUpdate(stage.Match.deltaTime);
            stage.Match.playerMgr.GameLateUpdate(stage.Match.deltaTime);
        }
    }

    [Fact]
    public void Standing_up_to_a_run_keeps_what_the_hands_do()
    {
        player.m_StateMachine.SetParallalState(State.eDisturb);
        Steer(0, MoveType.eMT_Run);
        Assert.Equal((State.eRun, State.eDisturb), (Movement, player.CurState()));
    }

    [Fact]
    public void A_run_ends_when_the_stick_rests_and_the_player_has_turned()
    {
        Steer(0, MoveType.eMT_Run, 3);
        player.m_dir = 7;
        Steer(-1, MoveType.eMT_Run);
        Assert.Equal(State.eRun, Movement);
        Steer(-1, MoveType.eMT_Run, 20);
        Assert.Equal(State.eStand, Movement);
    }

    [Fact]
    public void A_sprint_costs_stamina_until_there_is_none()
    {
        player.m_stamina.m_curStamina = 15;
        Steer(0, MoveType.eMT_Rush, 2);
        Assert.Equal(State.eRush, player.CurState());
        Steer(0, MoveType.eMT_Rush, 6);
        Assert.Equal(State.eRun, player.CurState());
        Assert.True(player.m_stamina.m_curStamina < Number.one);
    }

    [Fact]
    public void The_ball_goes_to_the_hand_away_from_the_basket()
    {
        stage.Place(player, 5, 9);
        stage.GiveBall(player);
        player.m_eHandWithBall = Player.HandWithBall.eRight;
        Steer(0, MoveType.eMT_Run, 4);
        Assert.Equal(Player.HandWithBall.eRight, player.m_eHandWithBall);
        stage.Place(player, -5, 9);
        Steer(0, MoveType.eMT_Run, 2);
        Assert.Equal(Player.HandWithBall.eLeft, player.m_eHandWithBall);
    }

    [Fact]
    public void Who_has_dribbled_and_holds_the_ball_can_only_get_rid_of_it()
    {
        stage.GiveBall(player);
        player.m_StateMachine.SetState(State.eHold);
        var hold = player.m_StateMachine.m_curState!;
        Assert.True(hold.IsCommandValid(Command.BackToBack) && hold.IsCommandValid(Command.CrossOver));
        player.m_bMovedWithBall = true;
        player.m_StateMachine.SetState(State.eHold, true);
        Assert.True(hold.IsCommandValid(Command.Pass));
        Assert.False(hold.IsCommandValid(Command.BackToBack) || hold.IsCommandValid(Command.CrossOver));
    }

    [Fact]
    public void Who_has_got_a_broken_ball_back_needs_a_moment()
    {
        ActionStage.Mark(player.m_animAttributes.m_hold, "postStealed", ("OnKnockedRecover", 12));
        stage.GiveBall(player);
        player.m_isMagicBreaked = true;
        player.m_StateMachine.SetState(State.eHold);
        Assert.Equal(("postStealed", false), (player.m_StateMachine.m_curState!.curAction, player.m_isMagicBreaked));
        List<bool> free = [];
        for (var step = 0; step < 25; step++)
        {
            free.Add(player.m_StateMachine.m_curState.IsCommandValid(Command.Pass));
            Steer(-1, MoveType.eMT_Stand);
        }
        Assert.Equal(9, free.IndexOf(true));
        Assert.Equal("standWithBallLR", player.m_StateMachine.m_curState.curAction);
    }

    [Fact]
    public void A_defender_near_his_man_runs_backward_from_him()
    {
        var defender = stage.Away(0);
        stage.GiveBall(player);
        stage.Place(player, 0, 5);
        stage.Place(defender, 0, 5.4);
        defender.m_dir = 0;
        Assert.Equal(PlayerState_Run.Type.eBackward, ((PlayerState_Run)defender.m_StateMachine.GetState(State.eRun)!)._GetRunAction());
        defender.m_dir = 4;
        Assert.Equal(PlayerState_Run.Type.eFree, ((PlayerState_Run)defender.m_StateMachine.GetState(State.eRun)!)._GetRunAction());
    }
}
