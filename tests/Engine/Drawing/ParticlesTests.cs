namespace Courtlark.Engine.Tests;

public sealed class ParticlesTests : EngineTest
{
    [Fact]
    public void A_burst_ends_and_reports_it()
    {
        var sparks = new SceneObject("Sparks").Add<Particles>();
        (sparks.Seconds, sparks.Rate, sparks.Burst, sparks.Life) = (0.1f, 0, 12, 0.5f);
        sparks.Play();
        Step(20);
        Assert.True(sparks.Playing);
        Step(10);
        Assert.False(sparks.Playing);

        sparks.Object.Active = false;
        sparks.Object.Active = true;
        Assert.True(sparks.Playing);
    }

    [Fact]
    public void A_loop_goes_on_until_stopped()
    {
        var sparks = new SceneObject("Sparks").Add<Particles>();
        (sparks.Seconds, sparks.Loop, sparks.Life) = (0.1f, true, 0.2f);
        Step(100);
        Assert.True(sparks.Playing);
        sparks.Stop();
        Step(11);
        Assert.False(sparks.Playing);
    }
}
