namespace Courtlark.Client;

/// <summary>Lets any number of script functions hear one event of the client.</summary>
public sealed class LuaDelegationProxy(Action<Action> subscribe, Action<Action>? unsubscribe = null)
{
    readonly Action<Action> m_subscribe_func = subscribe;
    readonly Action<Action>? m_unsubscribe_func = unsubscribe;
    readonly List<LuaFunction> m_actions = [];
    bool m_subscribed;

    public void Register(LuaFunction function)
    {
        if (!m_subscribed)
        {
            m_subscribe_func(onTriggered);
            m_subscribed = true;
        }
        m_actions.Add(function);
    }

    /// <summary>Functions that join meanwhile are called, too.</summary>
    public void onTriggered()
    {
        for (var i = 0; i < m_actions.Count; i++)
            m_actions[i].Call();
    }

    public void Clear()
    {
        m_actions.Clear();
        if (!m_subscribed)
            return;
        m_unsubscribe_func?.Invoke(onTriggered);
        m_subscribed = false;
    }

    public int GetLength() => m_actions.Count;
}
