namespace Courtlark.Client;

/// <summary>A queue for data that one thread hands to another.</summary>
public sealed class ThreadSafeQueue<T>
{
    readonly Lock syncLock = new();
    readonly Queue<T> queue = [];

    public int Count
    {
        get
        {
            lock (syncLock)
                return queue.Count;
        }
    }

    public void Enqueue(T obj)
    {
        lock (syncLock)
            queue.Enqueue(obj);
    }

    public bool Dequeue(out T? t)
    {
        lock (syncLock)
            return queue.TryDequeue(out t);
    }

    public T Peek()
    {
        lock (syncLock)
            return queue.Peek();
    }

    public void Clear()
    {
        lock (syncLock)
            queue.Clear();
    }

    public T[] CopyToArray()
    {
        lock (syncLock)
            return queue.ToArray();
    }

    public static Queue<T> InitFromArray(T[]? initValues) => new(initValues ?? []);
}
