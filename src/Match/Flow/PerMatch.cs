namespace Courtlark.Match;

/// <summary>
/// The values that classes share within one match. The match owns them and enters them whenever it is built or stepped;
/// they stay current on that thread until another match enters its own.
/// </summary>
public sealed class MatchValues
{
    static int slots;
    [ThreadStatic] static MatchValues? current;

    object?[] values = new object?[64];

    internal static MatchValues Current => current ??= new();

    internal static int NewSlot() => Interlocked.Increment(ref slots) - 1;

    public void Enter() => current = this;

    internal ref object? this[int slot]
    {
        get
        {
            if (slot >= values.Length)
                Array.Resize(ref values, System.Math.Max(slots, slot + 1));
            return ref values[slot];
        }
    }
}

/// <summary>
/// A value that belongs to a class and changes during play. Every match has its own and starts from the given one. A value
/// that comes from a table, or an object that each match needs for itself, is given as a function; it is asked on first
/// use in each match.
/// </summary>
public sealed class PerMatch<T>(Func<T> start)
{
    sealed class Cell(T value)
    {
        public T Value = value;
    }

    readonly int slot = MatchValues.NewSlot();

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
