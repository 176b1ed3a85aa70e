using System.Diagnostics;

namespace Courtlark.Engine.Tests;

public sealed class SpeedTests : EngineTest
{
    [Fact]
    public void A_busy_tree_costs_little_time_and_no_memory()
    {
        var root = new SceneObject("root");
        for (var i = 0; i < 1000; i++)
            new SceneObject("leaf", new SceneObject("branch", root)).Add<Mover>();
        Step(200, 0.001f);

        var best = double.MaxValue;
        var memory = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
        {
            var began = Stopwatch.GetTimestamp();
            App.Step(0.001f);
            best = System.Math.Min(best, Stopwatch.GetElapsedTime(began).TotalMilliseconds);
        }
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - memory);
        Assert.True(best < 1, $"{best} ms");
    }

    sealed class Mover : Component
    {
        protected override void OnFrame() => Object.LocalPosition += new Vector3(0, Clock.Delta, 0);
        protected override void OnLateFrame() => _ = Object.Position;
    }
}
