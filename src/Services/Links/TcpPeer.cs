using System.Net;
using System.Net.Sockets;

namespace Courtlark.Services;

sealed class TcpPeer(Socket socket) : Peer(isUdp: false, (IPEndPoint)socket.RemoteEndPoint!, (IPEndPoint)socket.LocalEndPoint!)
{
    readonly Queue<byte[]> outgoing = [];
    int sentOfFirst;
    int unsent;

    public override int Unsent => unsent;
    public override bool IsDrained => unsent == 0;

    protected override void Queue(byte[] bytes)
    {
        outgoing.Enqueue(bytes);
        unsent += bytes.Length;
    }

    protected override ArraySegment<byte> Receive(byte[] buffer)
    {
        var count = socket.Receive(buffer, SocketFlags.None, out var error);
        if (count <= 0 && error is SocketError.Success or SocketError.ConnectionReset)
            HangUp();
        else if (count <= 0 && error != SocketError.WouldBlock)
            Close();
        return new(buffer, 0, Math.Max(count, 0));
    }

    public override void Flush()
    {
        while (outgoing.TryPeek(out var first))
        {
            var count = socket.Send(first.AsSpan(sentOfFirst), SocketFlags.None, out var error);
            if (error is not (SocketError.Success or SocketError.WouldBlock))
                Close();
            if (count <= 0)
                return;
            unsent -= count;
            sentOfFirst += count;
            if (sentOfFirst < first.Length)
                return;
            outgoing.Dequeue();
            sentOfFirst = 0;
        }
    }

    public override void Release() => socket.Dispose();
}
