namespace Courtlark.Client.Tests;

public sealed class VirtualGameServerTests : ClientTest
{
    readonly VirtualNetworkConnSimple link;
    readonly VirtualGameServer server;
    readonly List<FrameInfo> turns = [];

    public VirtualGameServerTests()
    {
        MainPlayer.Instance.AccountID = "1";
        var handler = new MsgHandler();
        handler.RegisterHandler(MsgID.PlayFrameID, pack => turns.AddRange(pack.Deserialize<PlayFrame>().frames));
        link = new(handler, new NetHost());
        server = new(link) { timeScale = 0 };
    }

    public override void Dispose()
    {
        server.Stop();
        base.Dispose();
    }

    void Input(InputDirection dir, Command cmd) =>
        server.AddInput(new() { input = MatchUtils.ConvertInput(new TurnInput { dir = dir, cmd = cmd }) });

    (InputDirection, Command) Turn()
    {
        server.ForceExecCmd(Command.Null);
        link.Update(0);
        var input = MatchUtils.ConvertInput(turns[^1].inputs[0]);
        return (input.dir, input.cmd);
    }

    [Fact]
    public void What_is_pressed_between_two_turns_is_played_however_short()
    {
        const InputDirection none = InputDirection.None;
        Input(InputDirection.Back, Command.Block);
        server.OnGameBegin(new());
        server.OnGameBegin(new());
        Assert.Equal(default, Turn());

        Input(InputDirection.Right, Command.Shoot);
        Input(none, Command.None);
        Assert.Equal((InputDirection.Right, Command.Shoot), Turn());

        Assert.Equal((none, Command.None), Turn());

        // One thumb lets go of the stick while the other presses.
        Input(InputDirection.Right, Command.None);
        Input(none, Command.Shoot);
        Assert.Equal((InputDirection.Right, Command.Shoot), Turn());
        Assert.Equal((none, Command.Shoot), Turn());
        Input(none, Command.None);
        Assert.Equal((none, Command.None), Turn());

        Input(none, Command.Pass);
        Input(none, Command.None);
        Assert.Equal((none, Command.Pass), Turn());
        Assert.Equal((none, Command.None), Turn());

        // Right for a moment, then left for good.
        Input(InputDirection.Right, Command.None);
        Input(none, Command.None);
        Input(InputDirection.Left, Command.None);
        Assert.Equal((InputDirection.Left, Command.None), Turn());
        Assert.Equal((InputDirection.Left, Command.None), Turn());
        Assert.Equal(Enumerable.Range(1, turns.Count).Select(number => (uint)number), turns.Select(turn => turn.frame_num));
    }

    [Fact]
    public void Turns_come_at_their_pace_unless_it_is_paused()
    {
        server.StopAndWait();
        server.OnGameBegin(new());
        server.timeScale = 1;
        Assert.Equal(10, CountTurns());
        server.Pause();
        Assert.Equal(0, CountTurns());

        // The first one comes at once.
        server.Resume();
        Assert.Equal(11, CountTurns());

        // In half a second.
        int CountTurns()
        {
            link.Update(0);
            var before = turns.Count;
            for (var step = 0; step < 30; step++)
                server.Step(0.017f);
            link.Update(0);
            return turns.Count - before;
        }
    }

    [Fact]
    public void What_the_last_game_still_asked_for_does_not_begin_the_next()
    {
        var heard = 0;
        var handler = new GameMsgHandler();
        handler.RegisterHandler(MsgID.PlayFrameID, _ => heard++);
        VirtualNetworkConnSimple Open()
        {
            var opened = new VirtualNetworkConnSimple(handler, new NetHost());
            VirtualGameServer.Instance = new(opened);
            return opened;
        }

        for (var i = 0; i < 5; i++)
        {
            Open().SendPack(0, new GameBeginReq(), MsgID.GameBeginReqID);
            var next = Open();
            VirtualGameServer.Instance!.Step(0.15f);
            next.Update(0);
        }
        VirtualGameServer.Instance!.Stop();
        VirtualGameServer.Instance = null;
        Assert.Equal(0, heard);
    }
}
