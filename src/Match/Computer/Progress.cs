namespace Courtlark.Match;

/// <summary>Notices that a computer player no longer comes nearer to where he wants to go: somebody stands in his way.</summary>
public sealed class Progress
{
    /// <summary>Metres. Whoever comes no nearer than this in a second is stuck.</summary>
    static readonly Number STEP = new(0, 100);

    Number leftToGo;
    Number stuckTime;

    public void Restart()
    {
        leftToGo = Number.max;
        stuckTime = Number.zero;
    }

    public bool HasEnded(Number distance, Number deltaTime)
    {
        stuckTime += deltaTime;
        if (distance < leftToGo - STEP)
        {
            leftToGo = distance;
            stuckTime = Number.zero;
        }
        return stuckTime > Number.one;
    }
}
