namespace Courtlark.Client.Tests;

public sealed class SteeringTests : PlayTest
{
    const int FRAMES_PER_TURN = 3;

    int frame;

    static SceneObject Body => Client.mCurMatchView!.GetPlayerView(Own.index)!.model!.root!;

    [Fact]
    public void The_controlled_players_body_sets_off_turns_back_and_stops_soon_after_the_key()
    {
        EnterCourt();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        TurnUntil(() => Own.CurState() == PlayerState.State.eStand, 200);
        foreach (var player in Match.playerMgr.m_Players)
            if (player != Own)
            {
                player.operMode = Player.OperMode.None;
                player.position = new(player.index * Number.two - 5, 0, 12);
            }
        Own.position = new(0, 0, 4);
        Wait(60);

        Input.Send(Key.D, true);
        Assert.InRange(FramesUntil(pace => pace > 2), 1, 12);
        Wait(30);
        Input.Send(Key.D, false);
        Input.Send(Key.A, true);
        Assert.InRange(FramesUntil(pace => pace < -2), 1, 12);
        Wait(30);
        Input.Send(Key.A, false);
        Assert.InRange(FramesUntil(pace => pace > -1), 1, 15);
    }

    /// <param name="done">Takes his speed to the right in metres a second.</param>
    int FramesUntil(Func<float, bool> done)
    {
        for (var frames = 1; frames < 60; frames++)
            if (done(Wait(1)))
                return frames;
        return int.MaxValue;
    }

    /// <summary>Frames of 1/60 s, with a turn of the match in every third.</summary>
    /// <returns>His speed to the right in the last one, in metres a second.</returns>
    float Wait(int frames)
    {
        const float Frame = 1 / 60f;
        var before = 0f;
        for (; frames > 0; frames--)
        {
            if (frame++ % FRAMES_PER_TURN == 0)
                VirtualGameServer.Instance!.ForceExecCmd(Command.Null);
            before = Body.Position.X;
            Step(1, Frame);
        }
        return (Body.Position.X - before) / Frame;
    }
}
