using System.Net;

namespace Courtlark.Net;

public delegate void SessionHandler(Session session);

/// <summary>
/// One conversation with one remote endpoint. It has an engine of each protocol; links speak <see cref="RcpEx"/>.
/// Datagrams come in on the socket's thread; the engines run, and the events are raised, on the manager's update thread.
/// </summary>
public sealed class Session
{
    [Flags]
    public enum Status
    {
        CONNECTING = 1,
        ESTABLISHED = 2,
        SHUTDOWN = 4,
        CLOSED = 8,
    }

    public const byte s_PacketTypeKcp = (byte)'K', s_PacketTypeRcp = (byte)'R';

    static readonly ArraySegment<byte> s_EmptyBuffer = ArraySegment<byte>.Empty;

    readonly SessionManager mManager;
    readonly DgramSocket mSocket;
    readonly IPEndPoint mRemoteEndpoint;
    readonly KCP mKcp;
    readonly RcpEx mRcp;
    readonly SwitchQueue<ArraySegment<byte>> mKcpSwitchQueue = new(), mRcpSwitchQueue = new();

    /// <summary>Kept, so that no delegate is made for each datagram.</summary>
    readonly Action close;
    ulong mConvId;
    volatile Status mStatus = Status.CONNECTING;
    SessionConfigure mConfigure;
    volatile bool mKcpNeedUpdate, mRcpNeedUpdate;
    uint mKcpNeedUpdateTime, mRcpNeedUpdateTime;

    /// <summary>When this side last listened; 0 at first.</summary>
    volatile uint mLastRecvTime;

    /// <summary>The first chunk, the peer's answer to "connect", has been dropped.</summary>
    bool mInit;
    volatile bool mDestroying;

    /// <summary>A message of the 'K' engine, or a chunk of the 'R' engine, waits. A handler must take it with <see cref="Receive"/>.</summary>
    public event SessionHandler? EventPacketReceived, EventPacketReceivedRcp;

    /// <summary>The peer has answered; <see cref="IsEstablished"/> tells whether it accepted.</summary>
    public event SessionHandler? EventConnectFinished;
    public event SessionHandler? EventDisconnected;

    public Session(SessionManager manager, DgramSocket socket, IPEndPoint remote, ulong conv)
    {
        (mManager, mSocket, mRemoteEndpoint, mConvId) = (manager, socket, remote, conv);
        close = Close;
        mKcp = new((uint)conv, WriteKcp);
        mRcp = new(conv, WriteRcp);
        mRcp._MakeReliableBuffer(remote);
        Configure = SessionConfigure.Fast;
    }

    /// <summary>The 'K' engine keeps the id that it was made with.</summary>
    public ulong Conv
    {
        get => mConvId;
        set => mRcp.m_convId = mConvId = value;
    }

    public bool IsConnecting => Has(Status.CONNECTING) || mLastRecvTime == 0;
    public bool IsEstablished => Has(Status.ESTABLISHED);
    public bool IsClosed => Has(Status.CLOSED);

    bool IsOver => IsClosed || mDestroying;

    bool Has(Status flag) => (mStatus & flag) != 0;

    public SessionConfigure Configure
    {
        set
        {
            mConfigure = value;
            UpdateConfigure();
        }
    }

    void UpdateConfigure()
    {
        mKcp.NoDelay(mConfigure.NoDelay, mConfigure.Interval, mConfigure.Resend, mConfigure.NC);
        mKcp.WndSize(mConfigure.SndWindow, mConfigure.RcvWindow);
    }

    /// <summary>Whether a datagram came from the peer. A server on this machine may answer from another loopback address than it was called at.</summary>
    public bool IsPeer(DgramSocket socket, IPEndPoint sender) =>
        socket == mSocket && sender.Port == mRemoteEndpoint.Port
        && (sender.Address.Equals(mRemoteEndpoint.Address) || IPAddress.IsLoopback(sender.Address) && IPAddress.IsLoopback(mRemoteEndpoint.Address));

    /// <param name="toRcp">True from any thread, and the bytes must not change afterwards; false only from the update thread.</param>
    public void Send(ArraySegment<byte> segment, bool toRcp)
    {
        if (IsClosed)
            throw new InvalidOperationException("session closed");
        if (toRcp)
        {
            mRcp.Send(mManager.LastFrameTime, segment);
            mRcpNeedUpdate = true;
        }
        else
        {
            mKcp.Send(segment);
            mKcpNeedUpdate = true;
        }
    }

    public ArraySegment<byte> Receive(bool fromRcp)
    {
        var size = fromRcp ? mRcp.PeekSize() : mKcp.PeekSize();
        if (size <= 0)
            return s_EmptyBuffer;
        var bytes = new byte[size];
        _ = fromRcp ? mRcp.Recv(bytes) : mKcp.Recv(bytes);
        return bytes;
    }

    /// <summary>Keeps a copy of a datagram for the next update. A 'K' datagram comes without its type byte.</summary>
    public void HandlePacket(byte type, ArraySegment<byte> datagram)
    {
        if (!IsClosed && type is s_PacketTypeKcp or s_PacketTypeRcp)
            (type == s_PacketTypeRcp ? mRcpSwitchQueue : mKcpSwitchQueue).Push(Udp.Utils.CloneSegment(datagram));
    }

    /// <param name="time">Milliseconds.</param>
    public void Update(uint time)
    {
        if (IsOver)
            return;
        UpdateKcp(time);
        UpdateRcp(time);
    }

    void UpdateKcp(uint time)
    {
        if (ProcessReceiveQueue(time, mKcpSwitchQueue) || mKcpNeedUpdate || time >= mKcpNeedUpdateTime)
        {
            mKcp.Update(time);
            mKcpNeedUpdateTime = mKcp.Check(time);
            mKcpNeedUpdate = false;
        }
        while (mKcp.PeekSize() > 0)
            if (EventPacketReceived is { } handlers)
                handlers(this);
            else
                Receive(fromRcp: false);
    }

    /// <summary>What arrived just before a close signal is still delivered.</summary>
    void UpdateRcp(uint time)
    {
        if (ProcessReceiveQueue(time, mRcpSwitchQueue) || mRcpNeedUpdate || time >= mRcpNeedUpdateTime)
        {
            mRcp.Update(time);
            mRcpNeedUpdateTime = time;
            mRcpNeedUpdate = false;
        }
        while (mRcp.PeekSize() > 0)
            if (mInit && EventPacketReceivedRcp is { } handlers)
                handlers(this);
            else
            {
                Receive(fromRcp: true);
                mInit = true;
            }
    }

    /// <summary>Feeds an engine what has arrived for it, and returns whether there was anything.</summary>
    bool ProcessReceiveQueue(uint time, SwitchQueue<ArraySegment<byte>> queue)
    {
        mLastRecvTime = time;
        queue.Switch();
        var any = !queue.Empty();
        var isRcp = queue == mRcpSwitchQueue;
        while (!queue.Empty())
        {
            var datagram = queue.Pop();

            // A close signal as the first answer is a refusal.
            if (!isRcp || datagram.Count != RcpEx.CLOSE_SIZE)
                Establish();
            if (isRcp)
                mRcp.Input(datagram, close);
            else
                mKcp.Input(datagram);
        }
        return any;
    }

    void Establish()
    {
        if (IsOver || IsEstablished)
            return;
        mStatus = Status.ESTABLISHED;
        EventConnectFinished?.Invoke(this);
    }

    void WriteKcp(byte[] buffer, int length)
    {
        RequireRoom(buffer, length + 1);
        buffer[length] = s_PacketTypeKcp;
        mSocket.Send(mRemoteEndpoint, new(buffer, 0, length + 1));
    }

    void WriteRcp(byte[] buffer, int length)
    {
        RequireRoom(buffer, length);
        mSocket.Send(mRemoteEndpoint, new(buffer, 0, length));
    }

    static void RequireRoom(byte[] buffer, int length)
    {
        if (buffer.Length < length)
            throw new ArgumentException("invalid buffer");
    }

    /// <summary>The peer has ended the conversation.</summary>
    public void Close()
    {
        if (IsOver)
            return;
        var handlers = IsEstablished ? EventDisconnected : EventConnectFinished;
        mStatus = Status.CLOSED;
        Destroy();
        handlers?.Invoke(this);
    }

    /// <summary>Ends it from this side, without an event and without a word to the peer.</summary>
    public void Destroy()
    {
        mDestroying = true;
        mManager.Destroy(this);
    }
}
