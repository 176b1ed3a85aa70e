using System.Numerics;
using BenchmarkDotNet.Attributes;
using Courtlark.Engine;

namespace Courtlark.Benchmarks;

/// <summary>A frame with 2,000 objects and 1,000 components at work; 200 objects copied and destroyed; a skeleton posed and read.</summary>
[ShortRunJob, MemoryDiagnoser]
public class SceneTree
{
    readonly List<SceneObject> bones = [];
    SceneObject screen = null!;

    [GlobalSetup]
    public void Fill()
    {
        App.Start(new(Window: false));
        var root = new SceneObject("root");
        for (var i = 0; i < 1000; i++)
            new SceneObject("leaf", new SceneObject("branch", root)).Add<Mover>();

        screen = new SceneObject("screen") { Active = false };
        for (var i = 1; i < 200; i++)
            new SceneObject("item", screen).Add<Label>();

        for (var i = 0; i < 52; i++)
            bones.Add(new("bone", i == 0 ? null : bones[(i - 1) / 2]));
        App.Step(0.001f);
    }

    [GlobalCleanup]
    public void Stop() => App.Stop();

    [Benchmark]
    public void Frame() => App.Step(0.001f);

    [Benchmark]
    public void CopyAndDestroy()
    {
        var copy = screen.Copy();
        copy.Active = true;
        Pass.StartNewcomers();
        copy.DestroyNow();
    }

    [Benchmark]
    public Vector3 PoseAndRead()
    {
        var sum = Vector3.Zero;
        foreach (var bone in bones)
            bone.LocalRotation = new(0.1f, 0, 0, 0.995f);
        foreach (var bone in bones)
            sum += bone.Position;
        return sum;
    }

    public sealed class Mover : Component
    {
        protected override void OnFrame() => Object.LocalPosition += new Vector3(0, Clock.Delta, 0);
        protected override void OnLateFrame() => _ = Object.Position;
    }
}
