namespace Courtlark.Match.Tests;

/// <summary>A few clips that are simple enough to know by heart, sampled at 30 frames a second.</summary>
public static class TestClips
{
    /// <summary>One second, one metre forward at an even pace. OnStep at the start, OnGround in the middle.</summary>
    public const string Walk = "testWalk";

    /// <summary>Two seconds on the spot; the ball is 1.2 m high, 0.4 m ahead and 0.2 m to the right.</summary>
    public const string Hold = "testHold";

    /// <summary>One second, again and again. OnStep at 0.9 s.</summary>
    public const string Loop = "testLoop";

    /// <summary>One second; the match configuration turns the player to the basket at frame 15.</summary>
    public const string Turn = "testTurn";

    /// <summary>Two seconds, the clip of the basic shot: ready at frame 9, off the ground at 15, the ball leaves at 20.</summary>
    public const string Shot = "Shoot";

    /// <summary>Two seconds and two metres, the clip of the basic layup: off the ground at frame 9, the ball leaves at 24.</summary>
    public const string Layup = "Layup";

    public static AnimData Make(AnimationManager.WrapMode mode, int seconds, Func<Number, Vector3>? root = null)
    {
        var samples = new SampleData[seconds * 10 + 1];
        for (var i = 0; i < samples.Length; i++)
        {
            var time = (Number)i / 10;
            samples[i] = new() { time = time, nodes = new SampleNodeData[(int)SampleNode.Count] };
            samples[i].nodes[(int)SampleNode.Root].position = root?.Invoke(time) ?? Vector3.zero;
            samples[i].nodes[(int)SampleNode.Ball].position = new(new(0, 200), -new Number(0, 400), new(1, 200));
        }
        return new() { wrapMode = mode, frameRate = 30, duration = samples[^1].time, sampleDatas = samples };
    }

    public static byte[] File()
    {
        var walk = Make(AnimationManager.WrapMode.Once, 1, time => new(0, 0, time));
        walk.eventDatas = [new() { funcName = "OnStep" }, new() { funcName = "OnGround", time = Number.half }];
        var loop = Make(AnimationManager.WrapMode.Loop, 1);
        loop.eventDatas = [new() { funcName = "OnStep", time = new(0, 900) }];

        var shot = Make(AnimationManager.WrapMode.Once, 2);
        shot.eventDatas =
        [
            new() { funcName = "OnPrepareToShoot", time = new(0, 300) },
            new() { funcName = "OnBeginShoot", time = new(0, 400), stringParameter = "20" },
        ];

        var stream = new MemoryStream();
        AnimationSampleFile.Write(stream,
        [
            (Walk, walk), (Hold, Make(AnimationManager.WrapMode.Once, 2)), (Loop, loop), (Turn, Make(AnimationManager.WrapMode.Once, 1)),
            (Shot, shot), (Layup, Make(AnimationManager.WrapMode.Once, 2, time => new(0, 0, time))),
            .. ActionClips.All(),
            .. StateClips.All(),
        ]);
        return stream.ToArray();
    }
}
