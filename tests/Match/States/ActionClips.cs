namespace Courtlark.Match.Tests;

/// <summary>
/// The clips that the actions play in tests: each takes a second. In the low ones the hands are at the chest, in the high
/// ones they are over the rim, a metre ahead of where the player jumped off.
/// </summary>
static class ActionClips
{
    public const string Low = "low", High = "high", Reach = "reach";

    /// <summary>How far in front of the root the ball is held.</summary>
    public static readonly Number BallAhead = new(0, 400);

    static readonly string[] low = [Low, "stolen", "blockjiangzhi", "boxoutStand", "boxoutF", "boxoutStagger", "boxoutStaggerBack", "boxoutPushF", "block", "unrebound", "fallingbig", "boxoutFall", "boxoutFallBack", "spasticityL", "spasticityR", "defencseCrossL", "defencseCrossR"];

    public static IEnumerable<(string, AnimData)> All()
    {
        foreach (var clip in low)
            yield return (clip, Make(new(0, 1000), Number.zero));
        foreach (var clip in (string[])[High, "dunkAlleyOopF", "dunkAlleyOopB"])
            yield return (clip, Make(new(3, 200), Number.one));

        var reach = Make(new(1, 0), Number.zero);
        reach.eventDatas = [new() { funcName = "OnSteal", time = new(0, 300) }];
        yield return (Reach, reach);
    }

    static AnimData Make(Number height, Number way)
    {
        var clip = TestClips.Make(AnimationManager.WrapMode.Once, 1, time => new(0, 0, time * way));
        foreach (var sample in clip.sampleDatas)
        {
            sample.nodes[(int)SampleNode.Ball].position = new(0, -BallAhead, height);
            sample.nodes[(int)SampleNode.RHand].position = sample.nodes[(int)SampleNode.Ball].position;
        }
        return clip;
    }
}
