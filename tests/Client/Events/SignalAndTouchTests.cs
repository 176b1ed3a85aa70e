namespace Courtlark.Client.Tests;

public sealed class SignalAndTouchTests : ClientTest
{
    sealed class Bell : Component
    {
        public int rings;

        public void OnSignal() => rings++;
    }

    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 2)]
    public void A_signal_reaches_its_receivers_after_their_delays(bool onlyOnce, int rings)
    {
        var bell = new SceneObject("Door").Add<Bell>();
        SignalSender signal = new() { onlyOnce = onlyOnce, receivers = [new() { receiver = bell.Object, delay = 1 }, new()] };
        signal.SendSignals(bell);
        signal.SendSignals(bell);
        Step(40);
        Assert.Equal(0, bell.rings);
        Assert.Contains("Warning: No receiver of signal \"OnSignal\" on object Door (Bell)", Lines);
        Step(20);
        Assert.Equal(rings, bell.rings);
    }

    [Theory]
    [InlineData(5f, 0)]
    [InlineData(5.01f, 1)]
    public void A_hard_press_fires_once(float pressure, int expected)
    {
        var fired = 0;
        var tool = new SceneObject().Add<UI3DTouchTool>();
        tool.On3DTouch = () => fired++;
        Input.Send(new Touch(0, default, TouchPhase.Began, pressure));
        Step();
        tool.Object.On.Press!(tool.Object, true);
        tool.Trigger3DTouch();
        tool.Trigger3DTouch();
        Assert.Equal(expected, fired);
    }
}
