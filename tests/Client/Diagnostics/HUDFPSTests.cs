namespace Courtlark.Client.Tests;

public sealed class HUDFPSTests : ClientTest
{
    [Fact]
    public void Slow_motion_does_not_change_the_frame_rate()
    {
        Clock.Scale = 0.5f;
        var display = new SceneObject().Add<HUDFPS>();
        Step(119, 1 / 60f);
        Assert.Equal("", display.sFPS);
        Step(3, 1 / 60f);
        Assert.Equal("60.0", display.sFPS);
    }

    [Fact]
    public void Two_pieces_make_a_strip_without_end()
    {
        var (left, right) = (new SceneObject().Add<DBG_0>(), new SceneObject().Add<DBG_1>());
        left.speed = right.speed = 640;
        (float, float)[] places = [(-640, 640), (1280, 0), (640, -640), (0, 1280)];
        foreach (var place in places)
        {
            Step();
            Assert.Equal(place, (left.Object.LocalPosition.X, right.Object.LocalPosition.X));
        }
    }
}
