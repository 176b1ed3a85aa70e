using System.Numerics;
using BenchmarkDotNet.Attributes;
using Courtlark.Engine;

namespace Courtlark.Benchmarks;

/// <summary>Six bodies of 25 bones, each with two clips that fade and a third over the upper body.</summary>
[ShortRunJob, MemoryDiagnoser]
public class Poses
{
    const int BONES = 25;

    readonly List<ClipPlayer> players = [];

    [GlobalSetup]
    public void Fill()
    {
        App.Start(new(Window: false));
        for (var body = 0; body < 6; body++)
        {
            var bones = new List<SceneObject> { new("bone0") };
            for (var i = 1; i < BONES; i++)
                bones.Add(new("bone" + i, bones[(i - 1) / 2]));
            var player = bones[0].Add<ClipPlayer>();
            foreach (var name in (string[])["run", "stand", "pass"])
                player.Add(new(new(1, 30, [.. bones.Select(Turning)])) { Name = name }).Wrap = Wrap.Loop;
            var pass = player.State("pass")!;
            pass.Layer = 1;
            pass.Only.Add(bones[1]);
            player.Play("run");
            player.Play("pass");
            player.Fade("stand", 1e6f);
            players.Add(player);
        }
        App.Step(0.5f);
    }

    [GlobalCleanup]
    public void Stop() => App.Stop();

    [Benchmark]
    public void Pose()
    {
        foreach (var player in players)
            player.Sample();
    }

    static Track Turning(SceneObject bone) => new(bone.Name, Channel.Rotation,
        [.. Enumerable.Range(0, 31).Select(i => Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.Sin(i / 5f)).AsVector4())]);
}
