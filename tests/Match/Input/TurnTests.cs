namespace Courtlark.Match.Tests;

public class TurnTests
{
    static FrameInfo Frame(uint number) => new() { frame_num = number, inputs = [5 | 3 << 8 | 18 << 16, 255u << 24], client_states = [513] };

    [Fact]
    public void Turns_never_skip()
    {
        using var log = new LogCapture();
        var turns = new TurnManager();
        var frames = 0;
        turns.onNewFrame += _ => frames++;
        Assert.Null(turns.NextTurn());
        turns.NewTurn([Frame(1), Frame(2), Frame(4), Frame(3), Frame(3)]);
        Assert.Equal((3, 3, 0), (turns.curServerTurnID, frames, turns.curExecTurnID));
        Assert.Equal(["Turn uncontinious. Last:2 New:4", "Turn uncontinious. Last:3 New:3"], log.Warnings);
        Assert.Equal([1, 2, 3], Enumerable.Range(0, 3).Select(_ => turns.NextTurn()!.turnID));
        Assert.Empty(log.Errors);

        var late = new TurnManager();
        late.NewTurn([Frame(8)]);
        Assert.Equal(8, late.NextTurn()!.turnID);
        Assert.Equal(["8 != 0 + 1, Impossible!"], log.Errors);
    }

    [Fact]
    public void Words()
    {
        var turn = MatchUtils.ConvertTurnInfo(Frame(1));
        Assert.Equal(new TurnInput { dir = (InputDirection)5, cmd = Command.Dunk, pingID = 18 }, turn.inputs[0]);
        Assert.Equal(default, turn.inputs[1]);
        Assert.Equal(new TurnClientState { index = 2, state = 1 }, turn.client_states[0]);
        Assert.Equal(Frame(1).inputs[0], MatchUtils.ConvertInput(turn.inputs[0]));
    }

    [Fact]
    public void A_turn_holds_no_more_than_a_full_court_can_send()
    {
        var flood = Enumerable.Repeat(7u << 8, 10_000).ToList();
        var turn = MatchUtils.ConvertTurnInfo(new() { frame_num = 1, inputs = flood, client_states = flood });
        Assert.Equal((6, 6), (turn.inputs.Count, turn.client_states.Count));
    }
}
