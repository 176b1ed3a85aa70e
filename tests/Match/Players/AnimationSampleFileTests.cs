namespace Courtlark.Match.Tests;

public class AnimationSampleFileTests
{
    [Fact]
    public void Reads_what_it_writes()
    {
        var clip = TestClips.Make(AnimationManager.WrapMode.Loop, 3, second => new(0, 0, second));
        clip.sampleDatas[1].nodes[(int)SampleNode.Ball] = new() { position = new(0, -1, 2), horiAngle = 45 };
        clip.eventDatas =
        [
            new() { funcName = "OnStep", time = Number.half },
            new() { funcName = "OnBeginShoot", time = 1, stringParameter = "12", intParameter = -3, floatParameter = Number.half },
        ];

        var (name, read) = Assert.Single(AnimationSampleFile.Read(Write(("投篮", clip))));

        Assert.Equal("投篮", name);
        Assert.Equal(AnimationManager.WrapMode.Loop, read.wrapMode);
        Assert.Equal(clip.frameRate, read.frameRate);
        Assert.Equal(3, read.duration);
        Assert.Equal(clip.sampleDatas.SelectMany(sample => sample.nodes), read.sampleDatas.SelectMany(sample => sample.nodes));
        Assert.Equal(clip.eventDatas, read.eventDatas);
    }

    /// <summary>The layout that other tools write.</summary>
    [Fact]
    public void Reads_the_layout_byte_by_byte()
    {
        byte[] file =
        [
            1, 0, 0, 0,
            1, (byte)'a', 2, 0, 0, 0x78, 0, 0,
            1, 0, 0, 0, 0, 4, 0, 0,
            2, 0, 0, 0,
            0, 0, 3, 1, 0, 0, 0, 2, 0, 0, 0, 3, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF,
            2, 0, 2, 0, 4, 0, 0,
            1, 0, 0, 0,
            0, 2, 0, 0, 2, (byte)'O', (byte)'n', 5, 7, 0, 0, 0, 9, 0, 0, 0,
        ];

        var (name, clip) = Assert.Single(AnimationSampleFile.Read(file));

        Assert.Equal("a", name);
        Assert.Equal((AnimationManager.WrapMode.Loop, 30, 1), (clip.wrapMode, clip.frameRate, clip.duration));
        SampleNodeData[] nodes =
        [
            new() { position = new(new(1), new(2), new(3)), horiAngle = new(-1) },
            default,
            new() { horiAngle = 1 },
        ];
        Assert.Equal(nodes, clip.sampleDatas[0].nodes);
        Assert.Equal(new() { funcName = "On", time = Number.half, intParameter = 7, floatParameter = new(9) }, clip.eventDatas[0]);
    }

    [Fact]
    public void Keeps_the_clips_before_a_damaged_one()
    {
        var file = Write(("good", TestClips.Make(AnimationManager.WrapMode.Once, 1)), ("bad", TestClips.Make(AnimationManager.WrapMode.Once, 1)));
        var samples = new AnimationSampleManager();

        Assert.ThrowsAny<IOException>(() => samples.ReadConfigB(0, file[..^10]));

        using var log = new LogCapture();
        Assert.NotNull(samples.GetAnimData(BodyType.BT_NORMAL, "good"));
        Assert.Null(samples.GetAnimData(BodyType.BT_NORMAL, "bad"));
        Assert.Null(samples.GetAnimData(BodyType.BT_NONE, "good"));
        Assert.Equal(2, log.Errors.Count);
    }

    [Fact]
    public void Finds_the_clip_of_an_overlay_and_keeps_the_first_of_a_name()
    {
        MatchTables.Load();
        var samples = new AnimationSampleManager();
        using var log = new LogCapture();
        samples.ReadConfigB(0, Write(("pass", TestClips.Make(AnimationManager.WrapMode.Once, 1)), ("pass", TestClips.Make(AnimationManager.WrapMode.Once, 2))));

        Assert.Equal("Already have clip data: pass", Assert.Single(log.Errors));
        Assert.Equal(1, samples.GetAnimData(BodyType.BT_NORMAL, "pass_mixing")!.duration);
    }

    [Fact]
    public void Turns_to_the_basket_are_events_of_the_clip()
    {
        var clip = MatchTables.Get<AnimationSampleManager>().GetAnimData(BodyType.BT_NORMAL, TestClips.Turn)!;

        var turn = Assert.Single(clip.eventDatas, data => data.funcName == "RotateToBasket");
        Assert.Equal(Number.half, turn.time);
        Assert.Equal(30, Assert.IsType<PlayerAnimAttribute.KeyFrame_RotateToBasket>(turn.objParameter).frameRate);
    }

    static byte[] Write(params (string, AnimData)[] clips)
    {
        MatchTables.Load();
        var stream = new MemoryStream();
        AnimationSampleFile.Write(stream, clips);
        return stream.ToArray();
    }
}
