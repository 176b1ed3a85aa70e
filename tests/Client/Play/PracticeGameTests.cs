namespace Courtlark.Client.Tests;

public sealed class PracticeGameTests : PlayTest
{
    const Key Run = Key.S, Shoot = Key.Pad0, Pass = Key.Pad1;
    const int LongestMatch = 4000;

    Key held;

    void Hold(Key key)
    {
        if (held == key)
            return;
        if (held != Key.None)
            Input.Send(held, false);
        if (key != Key.None)
            Input.Send(key, true);
        held = key;
        Step();

        // The server looks at what has come every 10 ms.
        Thread.Sleep(25);
    }

    [Fact]
    public void A_practice_game_is_played_by_keys_from_the_hall_to_its_end_and_back()
    {
        BeginGame();
        int ran = 0, passed = 0, shot = 0, turns = 0;
        for (; turns < LongestMatch && !Match.IsInState(MatchState.State.eOver); turns++)
        {
            InputReader.Instance.player = Own;
            var (player, from) = (Own, Own.position);
            Hold(!player.m_bWithBall || !Match.IsInState(MatchState.State.ePlaying) ? Key.None
                : ran < 20 || Match.m_ruler.toCheckBallTeam == player.m_team ? Run : passed == 0 ? Pass : Shoot);
            Turn();
            var state = player.m_StateMachine.m_curState?.m_eState;
            ran += held == Run && player.position != from ? 1 : 0;
            passed += held == Pass && state == PlayerState.State.ePass ? 1 : 0;
            shot += held == Shoot && state is PlayerState.State.eShoot or PlayerState.State.eLayup or PlayerState.State.eDunk ? 1 : 0;
        }
        Assert.InRange(turns, 1000, LongestMatch - 1);
        Assert.True(ran > 0 && passed > 0 && shot > 0, $"ran {ran}, passed {passed}, shot {shot}");

        Client.Reset();
        Assert.Null(Client.mCurMatch);
        Assert.Null(VirtualGameServer.Instance);
        Assert.Null(MatchMsgCenter.notifyGameStart);
        Step(5);
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void A_notice_waits_until_the_player_is_in_the_hall_and_then_begins_a_match()
    {
        EnterHall();
        var links = GameSystem.Instance.mNetworkManager!;
        links.CurrentGameState = GameState.Loging;
        MatchMsgCenter.AddProcessPack(Packet(MsgID.NotifyGameStartID, new NotifyGameStart { match_data = GameData(), relay_id = 7 }));
        MatchMsgCenter.AddProcessPack(Packet(MsgID.ExitGameRespID, new ExitGameResp()));
        Step(10);
        Assert.Null(links.m_gameConn);

        // The notice empties the queue behind it.
        links.CurrentGameState = GameState.InGame;
        BeginLoadedGame();
        Assert.Equal(7u, GameManager.Instance.gameServerId);
        Assert.Contains(Lines, line => line.EndsWith("====Left Process Pack Count:0===="));

        // It comes again after a lost connection; the match goes on.
        var server = VirtualGameServer.Instance;
        MatchMsgCenter.GameStartHandler(Packet(MsgID.NotifyGameStartID, new NotifyGameStart { match_data = GameData() }));
        Assert.Same(server, VirtualGameServer.Instance);
    }

    static Pack Packet<T>(MsgID id, T message) where T : Message
    {
        var body = Codec.Encode(message);
        var pack = new Pack((uint)id, (uint)body.Length) { BodyBuffer = CBuffer.Create(body.Length) };
        pack.BodyBuffer.Fill(body, true);
        return pack;
    }

    /// <summary>So many turns have piled up; how fast they are played, and how many in this frame.</summary>
    [Fact]
    public void A_backlog_is_worked_off()
    {
        BeginGame();
        var turns = TurnController.Instance;
        foreach (var (pending, speed, count) in (ReadOnlySpan<(int, float, int)>)[(1, 1, 1), (21, 2, 2), (41, 3, 3), (81, 2.28f, 3)])
        {
            turns.match = Match;
            turns.turnManager!.NewTurn([.. Enumerable.Range(1, pending).Select(number => new Core.FrameInfo { frame_num = (uint)number })]);
            turns.Update(0.016f);
            Assert.Equal(speed, Clock.Scale, 0.001f);
            Assert.Equal(count, Match.gameUpdateNumPerLoop);
            Assert.Equal(count, turns.turnManager.curExecTurnID);
        }
    }

    [Fact]
    public void Devices_that_disagree_send_in_what_they_saw()
    {
        BeginGame();
        Match.accIDList[1] = "2";
        Match.tracer.enabled = true;
        Turn();
        void Report(uint index, uint turn, uint digest) =>
            TurnController.Instance.HandleFrameSync(new() { index = index, frame_no = turn, frame_digest = digest });
        var folder = Path.Combine(App.DataFolder, "MatchTrace");

        Report(6, 10, 77);
        Assert.Equal("Error: HandleFrameSync, Error index: 6", Lines[^1]);
        Report(0, 10, 77);
        Report(1, 10, 77);
        Report(0, 20, 78);
        Assert.False(Directory.Exists(folder));
        Report(1, 20, 79);
        Report(1, 30, 80);
        Report(0, 30, 81);
        Assert.Single(Lines, "Error: 发生不同步。帧: 20");

        using var archive = System.IO.Compression.ZipFile.OpenRead(Assert.Single(Directory.GetFiles(folder)));
        using var content = new MemoryStream();
        using (var entry = Assert.Single(archive.Entries).Open())
            entry.CopyTo(content);
        var trace = Codec.Decode<MatchTraceDataEx>(content.ToArray());
        Assert.Equal(1u, Assert.Single(trace.frames!.frames).frame_num);
        Assert.NotEmpty(trace.data!.trace_data);
    }

    [Fact]
    public void Fingers_move_the_stick_and_press_the_buttons()
    {
        BeginGame();
        while (Controller.m_btns.TrueForAll(button => button.cmd == Command.None))
            Turn();
        Drag(0, Client.mInputManager.UiJoystick!.Object, TouchPhase.Began);
        Drag(0, Client.mInputManager.UiJoystick.Object, TouchPhase.Moved, new(90, -2));
        Assert.Equal(InputDirection.Right, InputReader.Instance.CurDir);
        Assert.Equal(1, Client.mInputManager.HvDirection.Length(), 0.001f);

        var button = Controller.m_btns.Find(button => button.cmd != Command.None)!;
        Drag(1, button.btn!.Object, TouchPhase.Began);
        Assert.True(button.btn.Pressed && button.pressEffectEnable);
        Assert.Equal((InputDirection.Right, button.cmd), (InputReader.Instance.CurDir, InputReader.Instance.CurCmd));
        Drag(1, button.btn.Object, TouchPhase.Ended);
        Drag(0, Client.mInputManager.UiJoystick.Object, TouchPhase.Ended);
        Assert.Equal((InputDirection.None, Command.None), (InputReader.Instance.CurDir, InputReader.Instance.CurCmd));
    }

    /// <summary>A finger on an object of the screen, or so many pixels beside it.</summary>
    static void Drag(int finger, SceneObject at, TouchPhase phase, Vector2 beside = default)
    {
        var view = EventCamera.Current!.Object.Get<Camera>()!.WorldToView(at.Position);
        Input.Send(new Touch(finger, new Vector2(view.X * Device.Width, view.Y * Device.Height) + beside, phase));
        Step(2);
    }

    [Fact]
    public void Buttons_offer_what_makes_sense()
    {
        BeginGame();
        var valid = InputReader.Instance.validCmdList;
        var button = Controller.m_btns[0];
        button.validCmds = [(int)Command.Shoot, (int)Command.Pass, (int)Command.AutoMatch];
        button.filterCmds = [Command.Pass];
        foreach (var (offered, expected, icon) in (ReadOnlySpan<(Command[], Command, string)>)
        [
            ([Command.AutoMatch, Command.Shoot], Command.Shoot, "Shoot"),
            ([Command.AutoMatch], Command.AutoMatch, ""),
            ([Command.Steal], Command.None, ""),
            ([Command.Pass, Command.Shoot], Command.Pass, "Pass"),
        ])
        {
            valid.Clear();
            valid.AddRange(offered.Select(command => (int)command));
            Controller.UpdateBtnCmd();
            Assert.Equal((expected, icon), (button.cmd, button.icon!.Image));
            Assert.Equal(expected != Command.None, button.btn!.Enabled);
        }

        // What loses such a command is let go.
        Controller.UpdateBtnState([true, false, false, false, false, false]);
        Client.mInputManager.CmdBtnClicked[0] = true;
        valid.Remove((int)Command.Pass);
        Controller.UpdateBtnCmd();
        Assert.False(button.btn!.Pressed || button.pressEffectEnable || Client.mInputManager.CmdBtnClicked[0]);
    }
}
