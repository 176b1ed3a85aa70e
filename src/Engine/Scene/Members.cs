using System.Collections;

namespace Courtlark.Engine;

/// <summary>
/// The children or the components of an object. A loop over them allocates nothing, and may destroy or move away
/// the one that it is at.
/// </summary>
public sealed class Members<T> : IReadOnlyList<T> where T : class
{
    T[] items = [];

    internal Members() { }

    public int Count { get; private set; }
    public T this[int index] => index < Count ? items[index] : throw new ArgumentOutOfRangeException(nameof(index));

    internal int IndexOf(T item) => Array.IndexOf(items, item, 0, Count);

    internal void Add(T item) => Insert(Count, item);

    internal void Insert(int index, T item)
    {
        if (Count == items.Length)
            Array.Resize(ref items, Math.Max(4, Count * 2));
        Array.Copy(items, index, items, index + 1, Count - index);
        items[index] = item;
        Count++;
    }

    internal void Remove(T item)
    {
        // The removed item is mostly the last one.
        var index = Count > 0 && ReferenceEquals(items[Count - 1], item) ? Count - 1 : IndexOf(item);
        if (index < 0)
            return;
        Count--;
        Array.Copy(items, index + 1, items, index, Count - index);
        items[Count] = null!;
    }

    internal void Clear()
    {
        items = [];
        Count = 0;
    }

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(Members<T> members) : IEnumerator<T>
    {
        // Items that are added meanwhile, or moved to the end, get no further turn.
        int turns = members.Count;
        int next;

        public T Current { get; private set; } = null!;
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            // When the current item has left, the next one has taken its place.
            if (next > 0 && (next > members.Count || !ReferenceEquals(members.items[next - 1], Current)))
                next--;
            if (next >= members.Count || turns-- <= 0)
                return false;
            Current = members.items[next++];
            return true;
        }

        public readonly void Reset() => throw new NotSupportedException();
        public readonly void Dispose() { }
    }
}
