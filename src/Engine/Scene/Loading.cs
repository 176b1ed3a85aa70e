namespace Courtlark.Engine;

/// <summary>How far a scene has been loaded over several frames, or unused assets have been tidied away.</summary>
public sealed class Loading
{
    internal Loading() { }

    public float Progress { get; internal set; }
    public bool Done => Progress >= 1;
}
