namespace IM;

/// <summary>
/// The seeded generator (Park-Miller, multiplier 48271) behind every chance of a match. Draws and their order are part
/// of the match. Upper bounds are exclusive; an empty range answers its lower bound without a draw.
/// </summary>
public class Random
{
    const int A = 48271;
    const int M = 2147483647;
    const int Q = M / A;
    const int R = M % A;

    /// <summary>When set, every draw is logged.</summary>
    public MatchTracer? tracer;

    int state;
    int _seed;

    public Random(int seed) => state = _seed = seed < 0 ? seed + M : seed;

    /// <summary>The value drawn last.</summary>
    public int _curState => state;

    /// <summary>Writing it doesn't restart the sequence.</summary>
    public int seed
    {
        get => _seed;
        set => _seed = value;
    }

    public long RandomInt()
    {
        // Schrage's way to the product modulo M within 32 bits.
        var next = state % Q * A - state / Q * R;
        state = next < 1 ? next + M : next;
        tracer?.Log(TraceType.RandomSeq, state);
        return state;
    }

    public long RandomInt(long min, long max) => max - min < 1 ? min : min + RandomInt() % (max - min);

    public int Range(int min, int max) => (int)RandomInt(min, max);
    public int Range(long min, long max) => (int)RandomInt(min, max);
    public Number Range(Number min, Number max) => new((int)RandomInt(min.raw, max.raw));
    public PrecNumber Range(PrecNumber min, PrecNumber max) => PrecNumber.Raw((int)RandomInt(min.raw, max.raw));

    /// <summary>From 0 to just below 1. Each reading is a draw.</summary>
    public Number value => Range(Number.zero, Number.one);

    /// <summary>From 0 to just below 1. Each reading is a draw.</summary>
    public PrecNumber precValue => Range(PrecNumber.zero, PrecNumber.one);

    /// <summary>What the last draw gave for this range, without a new one.</summary>
    public int PeekInt(int min, int max) => (int)ConvertState(state, min, max);

    /// <summary>What a draw that gave this state meant for a range.</summary>
    public static long ConvertState(int state, long min, long max) => max - min < 1 ? min : min + state % (max - min);
}
