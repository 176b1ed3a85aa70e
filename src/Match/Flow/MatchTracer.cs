namespace Courtlark.Match;

public enum TraceType
{
    RandomSeed = 0,
    RandomSeq = 1,
}

public class MatchTracer
{
    public void Log(TraceType type, int value)
    {
    }
}
