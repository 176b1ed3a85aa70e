using System.Collections;

namespace Courtlark.Match;

/// <summary>Runs routines by match time: each goes on once a step, or when what it waits for has ended.</summary>
public sealed class MatchCoroutineCenter
{
    sealed class Entry(IEnumerator enumerator)
    {
        public readonly IEnumerator enumerator = enumerator;

        /// <summary>What the routine yielded last.</summary>
        public object? obj;
    }

    readonly List<Entry> coroutines = [];

    /// <summary>The routine's first part runs in the next pass, which may be the current one.</summary>
    public void StartCoroutine(IEnumerator routine) => coroutines.Add(new(routine));

    public void Update()
    {
        for (var i = 0; i < coroutines.Count;)
        {
            var entry = coroutines[i];
            if (entry.obj is IEnumerator wait && wait.MoveNext())
                i++;
            else if (Resume(entry))
                i++;
            else
                coroutines.RemoveAt(i);
        }
    }

    static bool Resume(Entry entry)
    {
        if (!entry.enumerator.MoveNext())
            return false;
        entry.obj = entry.enumerator.Current;
        if (entry.obj is not (null or IEnumerator))
            Debug.LogErrorFormat("Unsupported yield instruction type. Coroutine:{0} Type:{1}", entry.enumerator, entry.obj.GetType().Name);
        return true;
    }
}

/// <summary>Something that a routine waits for, until its MoveNext returns false.</summary>
public abstract class MatchCoroutineInstruction : IEnumerator
{
    public object? Current => null;
    public abstract bool MoveNext();
    public void Reset() { }
}

/// <summary>Waits for some seconds of match time, one step at least.</summary>
public sealed class WaitMatchTime(GameMatch match, Number seconds) : MatchCoroutineInstruction
{
    readonly GameMatch match = match;
    readonly Number duration = seconds;
    Number elapsed;

    public override bool MoveNext()
    {
        elapsed += match.deltaTime;
        return elapsed < duration;
    }
}
