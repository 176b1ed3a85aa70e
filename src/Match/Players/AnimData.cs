namespace Courtlark.Match;

/// <summary>One clip as the match knows it: where root, right hand and ball are, and what happens when.</summary>
public sealed class AnimData
{
    public AnimationManager.WrapMode wrapMode;

    /// <summary>Frames per second.</summary>
    public Number frameRate;

    /// <summary>Seconds, the time of the last sample.</summary>
    public Number duration;

    /// <summary>By ascending time.</summary>
    public SampleData[] sampleDatas = [];

    /// <summary>By ascending time.</summary>
    public AnimEventData[] eventDatas = [];

    /// <summary>Where a node is at a time of the clip; false before the first and after the last sample.</summary>
    public bool GetNode(SampleNode node, Number time, out SampleNodeData pose)
    {
        for (var i = 0; i < sampleDatas.Length; i++)
        {
            ref readonly var sample = ref sampleDatas[i];
            if (sample.time == time)
            {
                pose = sample.nodes[(int)node];
                return true;
            }
            if (sample.time < time && i + 1 < sampleDatas.Length && time < sampleDatas[i + 1].time)
            {
                pose = GetNode(node, i, i + 1, time);
                return true;
            }
        }

        pose = default;
        return false;
    }

    internal SampleNodeData GetNode(SampleNode node, int from, int to, Number time)
    {
        ref readonly var first = ref sampleDatas[from];
        if (from == to)
            return first.nodes[(int)node];

        ref readonly var second = ref sampleDatas[to];
        return SampleNodeData.Lerp(first.nodes[(int)node], second.nodes[(int)node],
            (time - first.time) / (second.time - first.time));
    }
}

/// <summary>Where the sampled parts of a body are at one time of a clip.</summary>
public struct SampleData
{
    /// <summary>Seconds from the start of the clip.</summary>
    public Number time;

    /// <summary>By <see cref="SampleNode"/>.</summary>
    public SampleNodeData[] nodes;
}

/// <summary>Where one part is, and how it is turned.</summary>
public struct SampleNodeData
{
    /// <summary>Metres. The root's place in the clip, y-up; hand and ball relative to the root, z-up.</summary>
    public Vector3 position;

    /// <summary>Degrees about the vertical axis.</summary>
    public Number horiAngle;

    public static SampleNodeData Lerp(in SampleNodeData from, in SampleNodeData to, Number t) => new()
    {
        position = Vector3.Lerp(from.position, to.position, t),
        horiAngle = Math.LerpAngle(from.horiAngle, to.horiAngle, t),
    };
}

/// <summary>Something that happens in a clip; the name says what the player's event handler does.</summary>
public struct AnimEventData
{
    public string funcName;

    /// <summary>Seconds from the start of the clip.</summary>
    public Number time;

    public string? stringParameter;
    public int intParameter;
    public Number floatParameter;
    public object? objParameter;
}
