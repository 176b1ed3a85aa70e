/*
 * Walks two wrapping indices around one array: Push hands out the slot at stopIndex, Pop advances
 * startIndex, and popped elements stay in place for a later Push to reuse.
 */
namespace Courtlark.Net;

/// <summary>A queue of fixed capacity whose elements are made once and used again. Index 0 is the oldest.</summary>
public sealed class ReliableRingBuffer<T>
{
    readonly Func<T> make;
    T[] buffer = [];
    int startIndex, stopIndex, count;

    public ReliableRingBuffer(int capacity, Func<T> make)
    {
        this.make = make;
        Reserve(capacity);
    }

    public int Count => count;
    public bool Empty => count == 0;
    public bool Full => count == buffer.Length;
    /// <summary>
    /// The index isn't checked against count, so one past the newest reaches idle elements, which
    /// Reserve relies on.
    /// </summary>
    public T this[int index] => buffer[(startIndex + index) % buffer.Length];
    public T Top => Empty ? throw IsEmpty() : this[0];
    public T Tail => Empty ? throw IsEmpty() : this[count - 1];

    static ArgumentOutOfRangeException IsEmpty() => new(null, "Buffer is empty");

    public void Push(T element) => Push() = element;

    /// <summary>The new element still holds what it held last.</summary>
    public ref T Push()
    {
        // At capacity 0 the queue is both empty and full, so this throws before the modulo could
        // divide by zero.
        if (Full)
            throw new ArgumentOutOfRangeException(null, "Push out of range");
        var index = stopIndex;
        stopIndex = (stopIndex + 1) % buffer.Length;
        count++;
        return ref buffer[index];
    }

    public T Pop()
    {
        var oldest = Top;
        startIndex = (startIndex + 1) % buffer.Length;
        count--;
        return oldest;
    }

    public void Clear() => startIndex = stopIndex = count = 0;

    public void Reserve(int capacity)
    {
        if (capacity <= buffer.Length)
            return;
        var larger = new T[capacity];
        // Idle elements move too, behind the queued ones, and make fills only the added slots.
        for (var i = 0; i < capacity; i++)
            larger[i] = i < buffer.Length ? this[i] : make();
        (buffer, startIndex, stopIndex) = (larger, 0, count);
    }
}
