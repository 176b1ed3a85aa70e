namespace Courtlark.Match;

/// <summary>One clip as the match knows it: where root, right hand and ball are, and what happens when.</summary>
public sealed class AnimData
{
    public AnimationManager.WrapMode wrapMode;

    /// <summary>Frames per second.</summary>
    public Number frameRate;

    /// <summary>Seconds, the time of the last sample.</summary>
    public Number duration;

    public SampleData[] sampleDatas = [];
    public AnimEventData[] eventDatas = [];
}

public struct SampleData
{
    public Number time;

    /// <summary>By <see cref="SampleNode"/>.</summary>
    public SampleNodeData[] nodes;
}

public struct SampleNodeData
{
    /// <summary>Metres. The root's place in the clip; hand and ball relative to the root, z-up.</summary>
    public Vector3 position;

    /// <summary>Degrees about the vertical axis.</summary>
    public Number horiAngle;
}

public struct AnimEventData
{
    public string funcName;
    public Number time;
    public string? stringParameter;
    public int intParameter;
    public Number floatParameter;
    public object? objParameter;
}
