using System.Net;
using System.Net.Sockets;

namespace Courtlark.Net;

/// <summary>A UDP socket that is open from its construction until <see cref="Close"/>. A subclass does the receiving and drains the send queue.</summary>
public abstract class DgramSocket : IDisposable
{
    /// <summary>The bytes are valid only during the call.</summary>
    public delegate void PacketReceivedHandler(DgramSocket socket, IPEndPoint remote, ArraySegment<byte> segment);

    public delegate ArraySegment<byte> BlockSingleHandler(ArraySegment<byte> segment);

    protected readonly record struct OutgoingPacket(IPEndPoint remote, ArraySegment<byte> segment);

    const int SYSTEM_BUFFER_SIZE = 262_144;
    const int SEND_TIMEOUT_MILLISECONDS = 1000;

    protected readonly SwitchQueue<OutgoingPacket> mSendQueue = new();
    protected readonly byte[] mReceiveBuffer = new byte[2000];
    protected readonly List<BlockSingleHandler> mRecvSingleFilters = [], mSendSingleFilters = [];
    protected IPEndPoint mReceiveEndpoint = new(IPAddress.Any, 0);
    volatile Socket? mSocket;
    volatile bool mSocketClosed;
    bool disposedValue;

    public event PacketReceivedHandler? EventPacketReceived;

    /// <param name="port">0: any free one.</param>
    protected DgramSocket(int port = 0) => Create(port);

    public bool Closed => OpenSocket == null;
    public bool Binded => mSocket != null;

    protected Socket? OpenSocket => mSocketClosed ? null : mSocket;

    public void Create(int port) => Create(new IPEndPoint(IPAddress.Any, port));

    public void Create(IPEndPoint local)
    {
        if (Binded)
            throw new InvalidOperationException("allready create");
        mSocketClosed = false;
        var socket = mSocket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        try
        {
            socket.Bind(local);
            socket.SendBufferSize = socket.ReceiveBufferSize = SYSTEM_BUFFER_SIZE;
            socket.SendTimeout = SEND_TIMEOUT_MILLISECONDS;
            OnCreate();
        }
        catch
        {
            Close();
            throw;
        }
    }

    /// <summary>Queues a copy, so the caller may use its buffer again at once.</summary>
    public void Send(IPEndPoint remote, ArraySegment<byte> segment)
    {
        if (Closed)
            return;
        var filtered = Filter(mSendSingleFilters, segment);
        mSendQueue.Push(new(remote, filtered.Array == segment.Array ? Udp.Utils.CloneSegment(filtered) : filtered));
        OnPacketQueued();
    }

    protected void OnPacketReceived(IPEndPoint remote, ArraySegment<byte> segment) =>
        EventPacketReceived?.Invoke(this, remote, Filter(mRecvSingleFilters, segment));

    static ArraySegment<byte> Filter(List<BlockSingleHandler> filters, ArraySegment<byte> segment)
    {
        foreach (var filter in filters)
            segment = filter(segment);
        return segment;
    }

    public void Close()
    {
        Debug.Log("Socket closed.");
        if (OpenSocket is not { } socket)
            return;
        mSocketClosed = true;
        OnDestroy();
        socket.Dispose();
        mSocket = null;
    }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected virtual void OnCreate() { }

    protected virtual void OnDestroy() { }

    protected abstract void OnPacketQueued();

    protected virtual void Dispose(bool disposing)
    {
        if (disposedValue)
            return;
        disposedValue = true;
        Close();
    }
}
