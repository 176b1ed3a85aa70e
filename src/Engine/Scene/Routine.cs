namespace Courtlark.Engine;

/// <summary>Steps that go on over many frames. It can be stopped between any two; its finally blocks then run.</summary>
public sealed class Routine
{
    static readonly List<Routine> all = [];

    readonly Component owner;
    IEnumerator<Wait> steps;
    Stack<IEnumerator<Wait>>? outer;
    Wait wait;
    int sinceFrame;
    bool stepping;

    Routine(Component owner, IEnumerator<Wait> steps)
    {
        this.owner = owner;
        this.steps = steps;
    }

    public bool Done { get; private set; }

    /// <summary>Also from one of its own steps, which then runs on to its next yield.</summary>
    public void Stop()
    {
        if (Done)
            return;
        Done = true;
        owner.RoutineCount--;
        if (!stepping)
            Release();
    }

    internal static Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        if (owner.Gone || !owner.Object.ActiveInScene)
        {
            if (!owner.Gone)
                Log.Error($"'{owner.Object.Path}' is not active: it cannot run a routine");
            routine.Done = true;
            return routine;
        }
        owner.RoutineCount++;
        all.Add(routine);
        routine.Step();
        return routine;
    }

    internal static void StopAll(Component owner)
    {
        for (var i = 0; owner.RoutineCount > 0 && i < all.Count; i++)
            if (ReferenceEquals(all[i].owner, owner))
                all[i].Stop();
    }

    /// <summary>Continues the routines whose wait is over; those that wait for the end of the frame have a pass of their own.</summary>
    internal static void RunAll(bool endOfFrame)
    {
        var end = all.Count;
        var kept = 0;
        for (var i = 0; i < end; i++)
        {
            var routine = all[i];
            if (!routine.Done && routine.wait.IsForEndOfFrame == endOfFrame)
                routine.GoOn(endOfFrame);
            if (!routine.Done)
                all[kept++] = routine;
        }
        all.RemoveRange(kept, end - kept);
    }

    void GoOn(bool endOfFrame)
    {
        try
        {
            if (!endOfFrame && !wait.IsOver(sinceFrame))
                return;
        }
        catch (Exception error)
        {
            Log.Exception(error);
            Stop();
            return;
        }
        Step();
    }

    void Step()
    {
        stepping = true;
        try
        {
            while (!Done)
            {
                if (steps.MoveNext())
                {
                    wait = steps.Current;
                    sinceFrame = Clock.Frame;
                    if (wait.Steps is not { } inner)
                        break;
                    (outer ??= new()).Push(steps);
                    steps = inner;
                }
                else if (outer is { Count: > 0 })
                {
                    steps.Dispose();
                    steps = outer.Pop();
                }
                else
                {
                    Stop();
                }
            }
        }
        catch (Exception error)
        {
            Log.Exception(error);
            Stop();
        }
        stepping = false;
        if (Done)
            Release();
    }

    void Release()
    {
        do
        {
            try
            {
                steps.Dispose();
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
        while (outer is not null && outer.TryPop(out steps!));
    }
}
