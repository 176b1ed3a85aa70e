namespace Courtlark.Client;

/// <summary>A value of the account that scripts watch, each under a key of its own.</summary>
public sealed class TBindableProperty<T> : IForgettable
{
    T? m_value;
    bool m_isSetted;
    readonly OrderedDictionary<string, LuaFunction?> callbackMap = [];

    /// <summary>While the watchers are told of a new value, this still returns the old one.</summary>
    public T? Value
    {
        get => m_value;
        set
        {
            m_isSetted = true;
            Tell(value);
            m_value = value;
        }
    }

    /// <summary>Calls at once when there is a value already.</summary>
    public void OnValue(string key, LuaFunction? callback)
    {
        callbackMap[key] = callback;
        if (m_isSetted)
            callback?.Call(m_value);
    }

    public void UnRegister(string key)
    {
        if (callbackMap.Remove(key, out var callback))
            callback?.Release();
    }

    public void SetDirty()
    {
        m_isSetted = true;
        Tell(m_value);
    }

    /// <summary>The watchers stay, and hear of the next value.</summary>
    void IForgettable.Forget() => (m_value, m_isSetted) = (default, false);

    void Tell(T? value)
    {
        // A copy, because callbacks may add or remove watchers.
        foreach (var callback in callbackMap.Values.ToArray())
            callback?.Call(value);
    }
}
