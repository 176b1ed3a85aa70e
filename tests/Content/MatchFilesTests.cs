using Courtlark.Content.Motion;
using Courtlark.Match;

namespace Courtlark.Content.Tests;

/// <summary>What the match reads back from the files that were made.</summary>
public class MatchFilesTests
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "content", "Config");
    static readonly ClipSet clips = ClipSet.Read(Path.Combine(AppContext.BaseDirectory, "content", "Motion"));

    static Dictionary<string, AnimData> ReadSamples(int build = 1) =>
        AnimationSampleFile.Read(File.ReadAllBytes(Path.Combine(folder, $"AnimationSampleB{build}.bytes"))).ToDictionary(clip => clip.Name, clip => clip.Clip);

    static PlayerAttributes ReadAttributes(int build = 1)
    {
        var config = new GameMatchConfig();
        config.ReadPlayerAttributesConfig(0, File.ReadAllText(Path.Combine(folder, $"AnimInfo{build}.txt")));
        return config.playerAttributes[0];
    }

    [Fact]
    public void Samples_hold_every_clip_whole()
    {
        var samples = ReadSamples();
        foreach (var clip in clips.Lean.Where(clip => !clip.IsShow))
        {
            var data = samples[clip.Name];
            Assert.Equal(clip.Length, (float)data.duration.raw / 1024, .001f);
            Assert.Equal(clip.IsLoop ? AnimationManager.WrapMode.Loop : AnimationManager.WrapMode.Once, data.wrapMode);
            Assert.True(data.GetNode(SampleNode.Ball, data.duration / 2, out _));
        }
    }

    [Fact]
    public void Key_frames_lie_where_the_clip_has_them()
    {
        var attributes = ReadAttributes();
        Assert.True(attributes.initWithRunSpeed > 2 && attributes.initWithRushSpeed > attributes.initWithRunSpeed);
        foreach (var clip in clips.Lean.Where(clip => clip.Category != null))
            foreach (var e in clip.Events.Where(e => e.Name is not ("OnStep" or "OnGround" or "OnBallGrounded")))
                Assert.Contains(attributes.animItemAttrs[clip.Category!][clip.Name].keyFrame,
                    key => key.id == e.Name && key.frame == (int)MathF.Round(e.Time * Clip.FrameRate));
    }

    /// <summary>The match stretches a rebound's way in the direction in which its clip reaches the ball.</summary>
    [Theory]
    [InlineData("reboundF", 0)]
    [InlineData("reboundR", 90)]
    [InlineData("reboundB", 180)]
    [InlineData("reboundL", -90)]
    public void Rebounds_reach_to_their_side(string name, float side)
    {
        var moment = clips.Lean.Single(clip => clip.Name == name) is var clip ? clip.At(clip.Events.Find(e => e.Name == "OnRebound").Time) : null!;
        var ball = moment.ToWorld(moment.Ball!.Value);
        Assert.InRange(Math.IEEERemainder(MathF.Atan2(-ball.X, ball.Z) * 180 / MathF.PI - side, 360), -8, 8);
    }

    /// <summary>Otherwise whoever runs in his own way would change how matches end.</summary>
    [Theory]
    [InlineData("PositionAction.txt", 1)]
    [InlineData("PositionAction.txt", 2)]
    [InlineData("RoleAction.txt", 1)]
    [InlineData("RoleAction.txt", 2)]
    public void A_clip_of_ones_own_moves_him_as_the_usual_one_does(string table, int build)
    {
        var samples = ReadSamples(build);
        var rows = File.ReadLines(Path.Combine(folder, table)).Skip(1).Select(row => row.Split('\t')).ToList();
        Assert.NotEmpty(rows);
        var attributes = ReadAttributes(build).animItemAttrs.Values;
        Assert.All(rows, row =>
        {
            Assert.Equal(Write(row[2]), Write(row[3]));
            Assert.Equal(KeysOf(row[2]), KeysOf(row[3]));
        });

        IEnumerable<(string, int)> KeysOf(string clip) =>
            attributes.FirstOrDefault(clips => clips.ContainsKey(clip))?[clip].keyFrame.Select(key => (key.id, key.frame)) ?? [];

        byte[] Write(string clip)
        {
            using var bytes = new MemoryStream();
            AnimationSampleFile.Write(bytes, [("", samples[clip])]);
            return bytes.ToArray();
        }
    }
}
