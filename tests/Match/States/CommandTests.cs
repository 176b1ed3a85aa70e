using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

/// <summary>From the button to the state: what a player's commands lead to.</summary>
public class CommandTests
{
    readonly ActionStage stage = new();

    [Theory]
    [InlineData(Command.Pass, State.ePass, true)]
    [InlineData(Command.Dunk, State.eDunk, true)]
    [InlineData(Command.CrossOver, State.eCrossOver, true)]
    [InlineData(Command.Steal, State.eSteal, false)]
    [InlineData(Command.Block, State.eBlock, false)]
    [InlineData(Command.Rebound, State.eRebound, false)]
    [InlineData(Command.Boxout, State.eBoxout, false)]
    public void A_command_starts_its_action(Command command, State state, bool withBall)
    {
        var (player, other) = (stage.Home(0), stage.Away(0));
        stage.Place(player, 0, 10.5);
        stage.Place(other, 0, 9.5, facing: player);
        if (command == Command.Rebound || command == Command.Boxout)
            stage.DropRebound(0, 11);
        else
            stage.GiveBall(withBall ? player : other);
        player.operMode = Player.OperMode.Input;
        player.m_StateMachine.SetState(State.eStand, true);

        player.m_inputDispatcher!.cmd = command;
        player.m_inputDispatcher.dir = InputDirection.Forward;
        List<State> entered = [];
        player.m_StateMachine.onStateChanged += (_, next) => entered.Add(next.m_eState);
        stage.Step(4);
        Assert.Contains(state, entered);
    }
}
