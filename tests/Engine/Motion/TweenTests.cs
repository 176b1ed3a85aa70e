namespace Courtlark.Engine.Tests;

public sealed class TweenTests : EngineTest
{
    [Fact]
    public void A_tween_goes_there_and_back_and_tells_each_time()
    {
        var ball = new SceneObject("Ball") { LocalPosition = new(1, 0, 0) };
        var ends = 0;
        Clock.Scale = 0;
        var tween = MoveTween.Start(ball, 0.5f, new(3, 0, 0));
        tween.Finished = () => ends++;
        Assert.Equal(1, ball.LocalPosition.X);
        Step(5, 0.05f);
        Assert.Equal(2, ball.LocalPosition.X, 4);
        Step(6, 0.05f);
        Assert.Equal((3, 1), (ball.LocalPosition.X, ends));
        tween.Play(forward: false);
        Step(11, 0.05f);
        Assert.Equal((1, 2), (ball.LocalPosition.X, ends));

        tween.RealTime = false;
        tween.Restart();
        Step(5);
        Assert.Equal(1, ball.LocalPosition.X);
    }

    [Theory]
    [InlineData(Repeat.Once, 1)]
    [InlineData(Repeat.Loop, 0.25f)]
    [InlineData(Repeat.PingPong, 0.75f)]
    public void Repeats_keep_their_pace(Repeat repeat, float factor)
    {
        var tween = new SceneObject("x").Add<TurnTween>();
        tween.Delay = 0.5f;
        tween.Repeat = repeat;
        tween.Play();
        Step(7, 0.25f);
        Assert.Equal(factor, tween.Factor, 4);
    }

    [Fact]
    public void Handlers_may_destroy_and_play_others()
    {
        var screen = new SceneObject("Screen");
        var next = new SceneObject("Next").Add<ScaleTween>();
        next.To = new(2);
        next.Seconds = 0;
        ScaleTween.Start(screen, 0.1f, Vector3.Zero).Finished = () =>
        {
            screen.DestroyNow();
            next.Play();
        };
        Step(10);
        Assert.True(screen == null);
        Assert.Equal(new(2), next.Object.Scale);
    }
}
