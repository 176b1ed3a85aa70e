namespace Courtlark.Engine.Tests;

public sealed class DetailTests : EngineTest
{
    [Fact]
    public void The_world_is_drawn_as_finely_as_the_machine_keeps_up_with()
    {
        Detail.Forget();
        var best = Detail.Now;
        Pass(200, 0.01f);
        Assert.Equal(best, Detail.Now);
        Pass(40, 0.08f);
        Assert.True(Detail.Now.Scale < best.Scale);
        Pass(400, 2);
        Assert.Equal((0.5f, 0), (Detail.Now.Scale, Detail.Now.Samples));
        Pass(400, 0.03f);
        Assert.Equal(0.5f, Detail.Now.Scale);
        Pass(400, 0.01f);
        Assert.Equal(best, Detail.Now);
        Pass(39, 0.01f);
        Pass(1, 3);
        Assert.Equal(best, Detail.Now);

        static void Pass(int frames, float seconds)
        {
            for (var frame = 0; frame < frames; frame++)
                Detail.Follow(seconds);
        }
    }
}
