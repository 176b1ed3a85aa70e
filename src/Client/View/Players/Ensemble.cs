namespace Courtlark.Client;

/// <summary>Keeps players from doing the same thing at the same time: clips with several variants are drawn in turn, and only one of them calls for the ball.</summary>
public sealed class Ensemble
{
    /// <summary>Seconds between the calls of any two players.</summary>
    public const float PAUSE = 2.2f;

    int ways, dunks;
    float calledAt;

    public string Next(string[] clips) => clips[ways++ % clips.Length];

    /// <summary>Counted apart, so that no two dunks in a row look alike.</summary>
    public string NextDunk(string[] clips) => clips[dunks++ % clips.Length];

    public bool MayCall => Clock.Now - calledAt >= PAUSE;

    public void Call() => calledAt = Clock.Now;
}
