namespace Courtlark.Client;

/// <summary>A map that threads share.</summary>
public sealed class SafeThreadDictionary<Key, Value> where Key : notnull
{
    readonly Lock syncLock = new();
    readonly Dictionary<Key, Value> dict = [];

    public int Count
    {
        get
        {
            lock (syncLock)
                return dict.Count;
        }
    }

    public bool TryGetValue(Key key, out Value? value)
    {
        lock (syncLock)
            return dict.TryGetValue(key, out value);
    }

    public bool TryAdd(Key key, Value value)
    {
        lock (syncLock)
            return dict.TryAdd(key, value);
    }

    public bool TryRemove(Key key, out Value? oldValue)
    {
        lock (syncLock)
            return dict.Remove(key, out oldValue);
    }
}
