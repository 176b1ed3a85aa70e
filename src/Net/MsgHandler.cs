using System.Collections.Concurrent;

namespace Courtlark.Net;

/// <summary>
/// Maps the messages that come over a link to their handlers. The local game server looks them up on its own thread while the main
/// thread registers.
/// </summary>
public class MsgHandler
{
    public delegate void Handle(Pack pack);

    /// <summary>Messages that come too often to be logged.</summary>
    public static readonly IReadOnlySet<uint> m_noLogMsg = new HashSet<uint>
    {
        (uint)MsgID.HeartbeatID, (uint)MsgID.TimeTracerID, (uint)MsgID.ClientInputID, (uint)MsgID.PlayFrameID, (uint)MsgID.CheckFrameID,
        (uint)MsgID.CheckFrameSyncID, (uint)MsgID.BroadcastFrameSyncID, (uint)MsgID.PVPLoadProgressBroadcastID,
    };

    /// <summary>Scripts name the server by it.</summary>
    public string m_strId = "";
    readonly ConcurrentDictionary<uint, Handle?> m_dict = [];

    /// <summary>The ids that somebody has listened for.</summary>
    protected IEnumerable<uint> Known => m_dict.Keys;

    public void RegisterHandler(MsgID id, Handle handler) => m_dict.AddOrUpdate((uint)id, handler, (_, others) => others + handler);

    public void RegisterHandler<T>(MsgID id, Action<T> handler) where T : Message, new() =>
        RegisterHandler(id, pack => handler(pack.Deserialize<T>()));

    /// <summary>For a handler that may be registered already: it is then still called only once.</summary>
    public void RegisterOnce(MsgID id, Handle handler) => m_dict.AddOrUpdate((uint)id, handler, (_, all) => all - handler + handler);

    public void UnregisterHandler(MsgID id, Handle handler)
    {
        if (!m_dict.ContainsKey((uint)id))
            Debug.LogErrorFormat("Unable to find handler : {0}", id);
        else
            m_dict.AddOrUpdate((uint)id, _ => null, (_, all) => all - handler);
    }

    /// <summary>True when all handlers of the message have run. One that throws keeps it from those after it.</summary>
    public virtual bool HandleMsg(Pack pack)
    {
        var id = (MsgID)pack.MessageID;
        if (!m_noLogMsg.Contains(pack.MessageID))
            Debug.LogFormat("-------HandleMsg with MessageID: {0}", id);
        if (!m_dict.TryGetValue(pack.MessageID, out var handlers))
        {
            // Heartbeats are answered where packets are decoded.
            if (id != MsgID.HeartbeatID)
                Debug.LogWarningFormat("Error -- Can't find message handler with MessageID: {0}", id);
            return false;
        }
        if (handlers == null)
        {
            Debug.LogWarningFormat("Error -- find message handler = null with MessageID: {0}", id);
            return false;
        }
        try
        {
            handlers(pack);
            return true;
        }
        catch (Exception error)
        {
            Debug.LogException(error);
            return false;
        }
    }
}
