using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class FallTests
{
    readonly ActionStage stage = new();
    readonly Player player;

    public FallTests() => player = stage.Home(0);

    [Theory]
    [InlineData(true, State.eHold)]
    [InlineData(false, State.eStand)]
    public void Knocked_back_with_the_ball(bool holds, State next)
    {
        stage.GiveBall(player);
        var knocked = (PlayerState_Knocked)player.m_StateMachine.GetState(State.eKnocked)!;
        knocked.m_bToHoldBall = holds;
        var start = player.position;
        player.m_StateMachine.SetState(knocked);
        stage.Step(10);
        knocked.m_bKnockedRecover = true;
        var slid = MatchUtils.HorizonalDistance(start, player.position);
        Assert.InRange(slid.raw, 900, 1100);
        stage.Step(13);
        Assert.Equal((next, slid), (player.CurState(), MatchUtils.HorizonalDistance(start, player.position)));
        Assert.False(knocked.m_bToHoldBall);
    }

    [Theory]
    [InlineData(true, false, "dunkHitF")]
    [InlineData(true, true, "dunkHitB")]
    [InlineData(false, false, "dunkHitAirF")]
    [InlineData(false, true, "dunkHitAirB")]
    public void A_dunker_knocks_the_defender_over(bool onGround, bool fromBehind, string clip)
    {
        var drive = stage.Away(0).dirToBasket;
        player.m_bOnGround = onGround;
        player.forward = fromBehind ? drive : -drive;
        var fall = (PlayerState_DunkHitFall)player.m_StateMachine.GetState(State.eDunkHitFall)!;
        fall.Attacker = stage.Away(0);
        player.m_StateMachine.SetState(fall);
        Assert.Equal(clip, fall.curAction);
    }

    [Fact]
    public void A_boxed_out_player_gets_a_moment_of_peace()
    {
        var knocked = (PlayerState_BoxoutKnocked)player.m_StateMachine.GetState(State.eBoxoutKnocked)!;
        stage.Step(10);
        player.m_StateMachine.SetState(knocked);
        player.m_StateMachine.SetState(State.eStand);
        stage.Step(6);
        Assert.False(knocked.IsCoolDown());
        stage.Step();
        Assert.True(knocked.IsCoolDown());
    }

    /// <summary>The way back into play depends on what the player was doing.</summary>
    [Theory]
    [InlineData(MoveType.eMT_Run, State.eRun)]
    [InlineData(MoveType.eMT_Defense, State.eStand)]
    public void Getting_up(MoveType moveType, State next)
    {
        player.m_StateMachine.SetState(State.eFallGround);
        player.m_moveType = moveType;
        var states = new List<State>();
        player.m_StateMachine.onStateChanged = (_, state) => states.Add(state.m_eState);
        stage.Step(40);
        Assert.Equal(next, states[0]);
    }
}
