/*
 * Keeps items packed at the front of one array by shifting the later ones, with all insertions
 * going through InsertAt and all removals through RemoveRange.
 */
using System.Collections;

namespace Courtlark.Net;

/// <summary>An ordered array that doubles when it is full. It holds no reference to a removed item.</summary>
public sealed class KcpArray<T>(int capacity = 16) : IEnumerable<T>
{
    T[] items = new T[capacity];

    public int Length { get; private set; }
    public int Capacity => items.Length;
    /// <summary>
    /// The reference points into the current array, so an insertion that grows the array leaves it
    /// on the old one.
    /// </summary>
    public ref T this[int index] => ref AsSpan()[index];

    public Span<T> AsSpan() => items.AsSpan(0, Length);

    public void Add(T item) => InsertAt(item, Length);

    public void InsertAt(T item, int index)
    {
        if (index < 0 || index > Length)
            throw new IndexOutOfRangeException();
        if (Length == Capacity)
            Array.Resize(ref items, Math.Max(2 * Capacity, 1));
        // Length++ yields the old length: inserting at index 1 of 3 items moves 2 up.
        Array.Copy(items, index, items, index + 1, Length++ - index);
        items[index] = item;
    }

    public T PopLast() => Length == 0 ? throw new InvalidOperationException("poplast at empty array") : RemoveAt2(Length - 1);

    public T RemoveAt2(int index)
    {
        var item = this[index];
        RemoveAt(index);
        return item;
    }

    public void RemoveAt(int index) => RemoveRange(index, 1);

    public void RemoveFront(int count)
    {
        if (count > 0)
            RemoveRange(0, count);
    }

    public void Clear() => RemoveFront(Length);

    void RemoveRange(int index, int count)
    {
        if (index < 0 || count > Length - index)
            throw new IndexOutOfRangeException();
        // Length is cut first, so it bounds the copy: taking 2 at index 1 of 5 leaves 3, moves 2
        // down and clears slots 3 and 4.
        Length -= count;
        Array.Copy(items, index + count, items, index, Length - index);
        Array.Clear(items, Length, count);
    }

    public Span<T>.Enumerator GetEnumerator() => AsSpan().GetEnumerator();

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => items.Take(Length).GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => items.Take(Length).GetEnumerator();
}
