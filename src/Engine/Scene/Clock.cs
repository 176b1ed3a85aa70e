namespace Courtlark.Engine;

/// <summary>The time that scenes live in: game time, which can be slowed and stopped, and real time. Both change only between frames.</summary>
public static class Clock
{
    /// <summary>Times are sums of frames, so a time counts as reached a little before it.</summary>
    internal const double TOLERANCE = 0.0001;

    const int MOST_FIXED_STEPS = 16;

    static double now, realNow, untilFixedStep;

    /// <summary>How fast game time runs; 0 stops it. Holds from the next frame on.</summary>
    public static float Scale { get; set; } = 1;
    public static float FixedDelta { get; set; } = 0.02f;
    public static float Delta { get; private set; }
    public static float Now => (float)now;
    public static float RealDelta { get; private set; }
    public static float RealNow => (float)realNow;
    public static int Frame { get; private set; }

    /// <summary>The most game time that a frame may cover, in seconds. A window sets it, so that a hang makes no jump.</summary>
    internal static float LongestFrame { get; set; } = float.MaxValue;

    internal static double Time(bool real) => real ? realNow : now;

    internal static void Advance(float seconds)
    {
        Frame++;
        RealDelta = seconds;
        realNow += seconds;
        Delta = Math.Min(seconds, LongestFrame) * Scale;
        now += Delta;
        untilFixedStep = Math.Min(untilFixedStep + Delta, (double)FixedDelta * MOST_FIXED_STEPS);
    }

    /// <summary>True as often as a fixed step is due in this frame.</summary>
    internal static bool TakeFixedStep()
    {
        if (FixedDelta <= 0 || untilFixedStep < FixedDelta)
            return false;
        untilFixedStep -= FixedDelta;
        return true;
    }

    internal static void Reset()
    {
        now = realNow = untilFixedStep = 0;
        Scale = 1;
        FixedDelta = 0.02f;
        Delta = RealDelta = 0;
        Frame = 0;
        LongestFrame = float.MaxValue;
    }
}
