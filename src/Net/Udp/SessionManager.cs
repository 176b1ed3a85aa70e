using System.Buffers.Binary;
using System.Net;

namespace Courtlark.Net;

/// <summary>Keeps the sessions of all UDP links, routes datagrams to them by conversation id, and advances them on one thread.</summary>
public sealed class SessionManager
{
    /// <summary>The half of a conversation id that the client chooses. The server fills in the other with its first answer.</summary>
    const ulong CLIENT_HALF = 0xFFFFFFFF_00000000;

    /// <summary>Also the lock for every change of a conversation id.</summary>
    readonly Dictionary<ulong, Session> mConcurrentSessions = [];

    /// <summary>The update thread's own; changes reach it as posted actions.</summary>
    readonly HashSet<Session> mSessions = [];
    readonly SwitchQueue<Action> mEventQueue = new(2048);
    int mPostedAction;
    volatile uint mLastFrameTime;

    public uint LastFrameTime => mLastFrameTime;

    /// <summary>The session greets its peer by itself. One whose id is taken is never advanced.</summary>
    public Session CreateSession(DgramSocket socket, IPEndPoint remote, ulong conv)
    {
        var session = new Session(this, socket, remote, conv);
        AddSession(session);
        session.Send(Udp.Utils.GetSegment("connect"), toRcp: true);
        return session;
    }

    void AddSession(Session session)
    {
        lock (mConcurrentSessions)
            if (mConcurrentSessions.TryAdd(session.Conv, session))
                Post(() => mSessions.Add(session));
            else
                Debug.LogErrorFormat("Another session has the conversation id {0}.", session.Conv);
    }

    public void Destroy(Session session)
    {
        lock (mConcurrentSessions)
            if (mConcurrentSessions.GetValueOrDefault(session.Conv) == session && mConcurrentSessions.Remove(session.Conv))
                Post(() => mSessions.Remove(session));
    }

    public void Attach(DgramSocket socket) => socket.EventPacketReceived += HandleSessionPacket;

    public void Detach(DgramSocket socket) => socket.EventPacketReceived -= HandleSessionPacket;

    /// <summary>On the socket's thread. Damaged datagrams go no further: their id must not become a session's.</summary>
    void HandleSessionPacket(DgramSocket socket, IPEndPoint sender, ArraySegment<byte> datagram)
    {
        if (datagram.Count != RcpEx.CLOSE_SIZE && !RcpEx.IsIntact(datagram))
            return;
        var conv = BinaryPrimitives.ReadUInt64LittleEndian(datagram);
        lock (mConcurrentSessions)
        {
            if (Find(conv, socket, sender) is { } known)
                known.HandlePacket(Session.s_PacketTypeRcp, datagram);
            else if (Find(conv & CLIENT_HALF, socket, sender) is { } calling && mConcurrentSessions.TryAdd(conv, calling))
            {
                mConcurrentSessions.Remove(calling.Conv);
                calling.Conv = conv;
                calling.HandlePacket(Session.s_PacketTypeRcp, datagram);
                Debug.LogFormat("udp connected, conv:{0}", conv);
            }
            else if (!socket.Closed)
                Debug.LogErrorFormat("no session found:{0}", conv);
        }
    }

    Session? Find(ulong conv, DgramSocket socket, IPEndPoint sender) =>
        mConcurrentSessions.TryGetValue(conv, out var session) && session.IsPeer(socket, sender) ? session : null;

    /// <summary>Runs an action at the next update, on its thread.</summary>
    public void Post(Action action)
    {
        Interlocked.Increment(ref mPostedAction);
        mEventQueue.Push(action);
    }

    /// <param name="time">Milliseconds.</param>
    public void Update(uint time)
    {
        mLastFrameTime = time;
        mEventQueue.Switch();
        while (!mEventQueue.Empty())
        {
            mEventQueue.Pop()();
            Interlocked.Decrement(ref mPostedAction);
        }
        foreach (var session in mSessions)
        {
            // One link's failure must not stop the others.
            try
            {
                session.Update(time);
            }
            catch (Exception error)
            {
                Debug.LogException(error);
            }
        }
    }
}
