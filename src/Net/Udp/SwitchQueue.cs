namespace Courtlark.Net;

/// <summary>
/// Hands datagrams and packets from any thread to one consumer, which takes all that wait with a single lock: <see cref="Switch"/>, then
/// <see cref="Pop"/> until <see cref="Empty"/>.
/// </summary>
public sealed class SwitchQueue<T>(int capacity = 128)
{
    readonly Lock produceLock = new();
    Queue<T> mProduceQueue = new(capacity);
    Queue<T> mConsumeQueue = new(capacity);

    public void Push(T item)
    {
        lock (produceLock)
            mProduceQueue.Enqueue(item);
    }

    /// <summary>Items left from an interrupted pass come first: the queues change places only when those are gone.</summary>
    public void Switch()
    {
        if (!Empty())
            return;
        lock (produceLock)
            (mProduceQueue, mConsumeQueue) = (mConsumeQueue, mProduceQueue);
    }

    public bool Empty() => mConsumeQueue.Count == 0;

    public T Pop() => mConsumeQueue.Dequeue();
}
