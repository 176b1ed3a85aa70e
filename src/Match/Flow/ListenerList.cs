namespace Courtlark.Match;

/// <summary>A listener whose scene object may be destroyed while it is still in a list.</summary>
public interface IGone
{
    bool IsGone { get; }
}

/// <summary>
/// The listeners of one event source, told by ascending priority. A <c>foreach</c> raises an event: it walks by index and
/// looks at the length anew each time, so listeners may add and remove others, or themselves, while they are told.
/// </summary>
public sealed class ListenerList<T> where T : class
{
    static readonly Comparison<(int Priority, T Listener)> ByPriority = static (a, b) => a.Priority.CompareTo(b.Priority);

    readonly List<(int Priority, T Listener)> entries = [];

    /// <summary>Removing a stranger is a warning instead of an error.</summary>
    public bool StrangersWarn { get; init; }

    public void Add(T? listener, int priority = 0)
    {
        if (listener == null)
        {
            Debug.LogWarning("Listener is null.");
            return;
        }
        if (Contains(listener))
            Debug.LogError("Listener already registered.");
        entries.Add((priority, listener));
        ListSort.Sort(entries, ByPriority);
    }

    public void Remove(T? listener)
    {
        if (listener == null)
        {
            Debug.LogWarning("Listener is null.");
            return;
        }

        var removed = false;
        for (var i = entries.Count - 1; i >= 0; i--)
        {
            if (!ReferenceEquals(entries[i].Listener, listener))
                continue;
            entries.RemoveAt(i);
            removed = true;
        }

        if (removed)
            return;
        if (StrangersWarn)
            Debug.LogWarning("Listener haven't registered.");
        else
            Debug.LogError("Listener haven't registered.");
    }

    public bool Contains(T listener)
    {
        foreach (var entry in entries)
            if (ReferenceEquals(entry.Listener, listener))
                return true;
        return false;
    }

    public void Clear() => entries.Clear();

    public Enumerator GetEnumerator() => new(entries);

    public struct Enumerator(List<(int Priority, T Listener)> entries)
    {
        int index = -1;

        public T Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (++index < entries.Count)
            {
                Current = entries[index].Listener;
                if (Current is not IGone { IsGone: true })
                    return true;
            }
            return false;
        }
    }
}
