namespace Courtlark.Match;

/// <summary>
/// The values that classes share within one match. The match owns them and enters them whenever it is built or stepped;
/// they stay current on that thread until another match enters its own.
/// </summary>
public sealed class MatchValues
{
    /// <summary>How to give each slot its start value. Replaced as a whole, since matches on other threads read it.</summary>
    static volatile Action[] starts = [];
    static readonly Lock slotsLock = new();

    [ThreadStatic] static MatchValues? current;

    object?[] values = new object?[64];

    internal static MatchValues Current => current ??= new();

    /// <summary>The slot is written before other matches can ask for its start value.</summary>
    internal static void NewSlot(Action start, out int slot)
    {
        lock (slotsLock)
        {
            slot = starts.Length;
            starts = [.. starts, start];
        }
    }

    public void Enter() => current = this;

    /// <summary>Reads in advance the table values that earlier matches needed during play.</summary>
    public void Prepare()
    {
        Enter();
        foreach (var start in starts)
            start();
    }

    internal ref object? this[int slot]
    {
        get
        {
            if (slot >= values.Length)
                Array.Resize(ref values, System.Math.Max(starts.Length, slot + 1));
            return ref values[slot];
        }
    }
}

/// <summary>
/// A value that belongs to a class and changes during play. Every match has its own and starts from the given one. A value
/// that comes from a table, or an object that each match needs for itself, is given as a function; it is asked on first
/// use in each match.
/// </summary>
public sealed class PerMatch<T>
{
    sealed class Cell(T value)
    {
        public T Value = value;
    }

    readonly int slot;
    readonly Func<T> start;

    public PerMatch(Func<T> start)
    {
        this.start = start;
        MatchValues.NewSlot(() => _ = Current, out slot);
    }

    public PerMatch(T start) : this(() => start)
    {
    }

    public T Value
    {
        get => Current.Value;
        set => Current.Value = value;
    }

    Cell Current
    {
        get
        {
            var values = MatchValues.Current;
            if (values[slot] is Cell cell)
                return cell;
            cell = new(start());
            values[slot] = cell;
            return cell;
        }
    }

    public static implicit operator T(PerMatch<T> value) => value.Value;
}
