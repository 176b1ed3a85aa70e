namespace Courtlark.Match;

/// <summary>An event of the match whose listeners come and go during play. It works as a delegate does, but adding to it allocates nothing.</summary>
public sealed class CallbackList<T> where T : Delegate
{
    readonly List<T> callbacks = new(Player.MAX_COUNT);
    readonly List<T> called = new(Player.MAX_COUNT);

    public void Add(T callback) => callbacks.Add(callback);

    /// <summary>Takes out the one added last.</summary>
    public void Remove(T callback)
    {
        var index = callbacks.LastIndexOf(callback);
        if (index >= 0)
            callbacks.RemoveAt(index);
    }

    public void Clear() => callbacks.Clear();

    /// <summary>The callbacks to call now, unaffected by any that are added or removed meanwhile. Valid until the next call.</summary>
    public List<T> ToCall()
    {
        called.Clear();
        called.AddRange(callbacks);
        return called;
    }
}
