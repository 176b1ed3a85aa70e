using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class PlayerStateMachineTests
{
    sealed class Log(string name, List<string> lines) : PlayerStateMachine.IListener
    {
        public Action? Leaving;

        public void PreEnterState(PlayerState? lastState, PlayerState state) => lines.Add($"{name} {lastState?.m_eState.ToString() ?? "-"}>{state.m_eState}");
        public void OnEnterState(PlayerState? lastState, PlayerState state) => lines.Add($"{name} in {state.m_eState}");

        public void OnExitState(PlayerState state)
        {
            lines.Add($"{name} out {state.m_eState}");
            Leaving?.Invoke();
        }

        public void OnActionDone() { }
        public void OnCollided(Player collidedPlayer) { }
    }

    readonly List<string> lines = [];
    readonly Player player = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL)).playerMgr.m_Players[0];
    readonly Log log;

    public PlayerStateMachineTests()
    {
        Machine.SetState(State.eStand);
        log = new Log("a", lines);
        Machine.AddListener(log, 5);
    }

    PlayerStateMachine Machine => player.m_StateMachine;

    [Fact]
    public void Leaves_both_layers_or_only_one()
    {
        Assert.True(Machine.SetState(State.eStand));
        Assert.Empty(lines);
        Machine.SetState(State.eStand, true);
        Machine.SetParallalState(State.eRun);
        Machine.SetParallalState(State.ePickup);
        Assert.True(Machine.IsInParallelState && Machine.IsRunning);
        Assert.Equal(State.ePickup, Machine.m_curState?.m_eState);
        Machine.SetState(State.eFall);
        Assert.Equal(
        [
            "a out eStand", "a eStand>eStand", "a in eStand",
            "a out eStand", "a eStand>eRun", "a in eRun",
            "a ->ePickup", "a in ePickup",
            "a out eRun", "a out ePickup", "a ePickup>eFall", "a in eFall",
        ], lines);
        Assert.Null(Machine.GetCurState(ParallalLayer.eMovement));
    }

    [Fact]
    public void A_ball_that_was_broken_away_lets_the_same_state_start_anew()
    {
        player.m_isMagicBreaked = true;
        Machine.SetState(State.eStand);
        Assert.Equal(3, lines.Count);
    }

    [Fact]
    public void Holding_the_ball_is_a_movement_or_an_action()
    {
        Machine.SetParallalState(State.eHold);
        Assert.Equal((State.eStand, State.eHold), (Machine.GetCurState(ParallalLayer.eMovement)?.m_eState, Machine.GetCurState(ParallalLayer.eAction)?.m_eState));
        Machine.SetState(State.eHold);
        Assert.Equal(State.eHold, Machine.GetCurState(ParallalLayer.eMovement)?.m_eState);
    }

    [Theory]
    [InlineData(State.eMax)]
    [InlineData(State.eSwitchBall)]
    [InlineData(State.eBackToBackAndBigHit)]
    [InlineData((State)(-1))]
    public void A_state_that_the_player_lacks_changes_nothing(State state)
    {
        Assert.False(Machine.SetState(state) || Machine.SetParallalState(state, true));
        Assert.Equal(State.eStand, Machine.m_curState?.m_eState);
    }

    [Fact]
    public void Listeners_hear_by_priority()
    {
        Machine.AddListener(new Log("first", lines), 1);
        Machine.SetState(State.eFall);
        Assert.Equal(["first out eStand", "a out eStand", "first ->eFall", "a ->eFall", "first in eFall", "a in eFall"], lines);
    }

    [Fact]
    public void A_replaced_state_stays_until_its_layer_changes()
    {
        var simple = new PlayerState_Stand_Simple(Machine, player.match);
        var before = Machine.ReplaceState(simple);
        Assert.Equal(before, Machine.m_curState);
        Machine.SetState(State.eStand);
        Assert.Equal(simple, Machine.m_curState);
    }

    /// <summary>Without a skill the player stands. Only that is reported.</summary>
    [Fact]
    public void A_skill_state_without_a_skill_is_never_entered()
    {
        Assert.False(Machine.SetState(State.eBlock));
        Assert.Equal(State.eStand, Machine.m_curState?.m_eState);
        Assert.DoesNotContain("a in eBlock", lines);
        Assert.Empty(Machine.allSkillIDs);

        Machine.SetParallalState(State.eRequireBall);
        Assert.Equal(State.eStand, Machine.m_curState?.m_eState);
    }

    [Fact]
    public void A_state_that_is_being_left_has_no_say_in_what_follows()
    {
        log.Leaving = () => Machine.SetState(State.eHold);
        Assert.True(Machine.SetState(State.eFall));
        Assert.Equal(State.eFall, Machine.m_curState?.m_eState);
        Assert.Null(Machine.GetCurState(ParallalLayer.eMovement));
    }
}
