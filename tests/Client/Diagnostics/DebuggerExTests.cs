namespace Courtlark.Client.Tests;

public sealed class DebuggerExTests : ClientTest
{
    readonly DebuggerEx debugger = new() { EnableDebugMsg = true };

    public DebuggerExTests() => Debugger.Instance = debugger;

    [Fact]
    public void A_mark_is_one_shape_however_often_it_is_drawn_and_goes_with_the_switch()
    {
        debugger.DrawSphere("BallPos", new IM.Vector3(Number.one, Number.zero, Number.zero), PredefColor.Green, 0.1f);
        debugger.DrawVector("Way", new Vector3(1, 0, 0), new Vector3(0, 3, 4), Color.White, 0.1f);
        debugger.DrawVector("BallPos", new Vector3(2, 0, 0), default, Color.White, 0.1f);
        var way = Scenes.Find("Way")!;
        Assert.Equal(new(1, 1.5f, 2), way.Position);
        Assert.True(Vector3.Distance(way.Up, new(0, 0.6f, 0.8f)) < 1e-3f);
        Assert.Equal(2.5f, way.Scale.Y);
        var ball = Scenes.Find("BallPos")!;
        Assert.Equal((new Vector3(2, 0, 0), 0), (ball.Position, ball.Scale.Y));

        debugger.EnableDebugMsg = false;
        debugger.DrawSphere("BallPos", default(Vector3), Color.White, 0.1f);
        Step();
        Assert.Null(Scenes.Find("BallPos"));
        Assert.Null(Scenes.Find("Way"));
    }

    [Fact]
    public void The_last_messages_stand_below_each_other()
    {
        var streamer = (DebugStreamer)debugger.Steamer;
        streamer.numberOfLines = 2;
        foreach (var message in (string[])["a", "b", "b", "c {0}"])
        {
            streamer.SetMessage(message, 1);
            Step();
        }
        Assert.Equal("b\nc 1", streamer.displayText);
        debugger.EnableDebugMsg = false;
        streamer.SetMessage("d");
        Step();
        Assert.Equal("b\nc 1", streamer.displayText);
    }

    public override void Dispose()
    {
        base.Dispose();
        Debugger.Instance = new DebuggerEx();
    }
}
