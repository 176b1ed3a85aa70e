/*
 * Keeps delayed calls in one static list shared by all owners. Add queues a call; Run first picks
 * out what is due and closes the gaps in waiting, and only then sorts and calls. An action may
 * therefore Add new timers while it runs, and they wait for the next Run. Clear empties waiting,
 * but calls already picked in the current Run still come.
 */
namespace Courtlark.Engine;

/// <summary>Calls that a component gets after a time, for as long as it exists.</summary>
static class Timers
{
    static readonly List<Timer> waiting = [];
    static readonly List<Timer> due = [];

    /// <summary>
    /// Equal lateness falls back to the order of adding, which List.Sort alone would not keep.
    /// </summary>
    static readonly Comparison<Timer> latestFirst = (a, b) =>
        a.Lateness == b.Lateness ? a.Number.CompareTo(b.Number) : b.Lateness.CompareTo(a.Lateness);

    static int lastNumber;

    public static void Add(EngineObject owner, float seconds, Action action, bool real, bool again)
    {
        if (!owner.Gone)
            waiting.Add(new(++lastNumber, owner, action, real, again ? seconds : null) { Due = Clock.Time(real) + seconds });
    }

    /// <summary>Calls what is due, the longest overdue first. A repeating call comes at most once a frame, and catches up in the next ones.</summary>
    public static void Run()
    {
        var kept = 0;
        for (var i = 0; i < waiting.Count; i++)
        {
            var timer = waiting[i];
            if (timer.Owner.Gone)
                continue;
            timer.Lateness = Clock.Time(timer.Real) - timer.Due;
            if (timer.Lateness >= -Clock.TOLERANCE)
                due.Add(timer);
            // A single call that is due drops out here, a repeating one stays. kept never passes
            // i, so no timer is overwritten before it was looked at.
            if (timer.Lateness < -Clock.TOLERANCE || timer.Every is not null)
                waiting[kept++] = timer;
        }
        waiting.RemoveRange(kept, waiting.Count - kept);
        if (due.Count == 0)
            return;
        due.Sort(latestFirst);
        foreach (var timer in due)
            timer.Call();
        due.Clear();
    }

    public static void Clear() => waiting.Clear();

    sealed class Timer(int number, EngineObject owner, Action action, bool real, float? every)
    {
        public int Number => number;
        public EngineObject Owner => owner;
        public bool Real => real;
        public float? Every => every;
        public double Due { get; set; }
        public double Lateness { get; set; }

        public void Call()
        {
            // An earlier call of the same run may have ended the owner.
            if (owner.Gone)
                return;
            // Counts on from the planned time, not from now: a call every 1 s, due at 5 but run at
            // 7.5, is next due at 6.
            Due += every ?? 0;
            try
            {
                action();
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }
}
