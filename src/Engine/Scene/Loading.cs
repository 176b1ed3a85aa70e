namespace Courtlark.Engine;

/// <summary>Something that is being read or tidied over several frames.</summary>
public sealed class Loading
{
    internal Loading() { }

    public float Progress { get; internal set; }
    public bool Done => Progress >= 1;
}
