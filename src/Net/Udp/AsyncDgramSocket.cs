using System.Net;
using System.Net.Sockets;

namespace Courtlark.Net;

/// <summary>Receives in the background, one datagram at a time, and sends on the thread that queued the datagram.</summary>
public sealed class AsyncDgramSocket(int port = 0) : DgramSocket(port)
{
    protected override void OnCreate() => _ = Receive();

    async Task Receive()
    {
        while (OpenSocket is { } socket)
        {
            try
            {
                var received = await socket.ReceiveFromAsync(mReceiveBuffer.AsMemory(), mReceiveEndpoint).ConfigureAwait(false);
                mReceiveEndpoint = (IPEndPoint)received.RemoteEndPoint;
                if (received.ReceivedBytes > 0 && !Closed)
                    OnPacketReceived(mReceiveEndpoint, new(mReceiveBuffer, 0, received.ReceivedBytes));
            }
            catch (Exception error)
            {
                if (!Closed)
                    Debug.LogErrorFormat("udp recv done,{0}", error.Message);
                if (IsFatal(error))
                    return;
            }
        }
    }

    /// <summary>A failing handler spoils one datagram. So do an oversized one and an unreachable peer, which Windows reports as receive errors.</summary>
    static bool IsFatal(Exception error) => error is SocketException { SocketErrorCode: not (SocketError.MessageSize or SocketError.ConnectionReset) };

    protected override void OnPacketQueued()
    {
        if (OpenSocket is not { } socket)
            return;
        mSendQueue.Switch();
        while (!mSendQueue.Empty())
        {
            var (remote, segment) = mSendQueue.Pop();
            try
            {
                socket.SendTo(segment.AsSpan(), remote);
            }
            catch (Exception error)
            {
                Debug.LogWarningFormat("udp async warning:{0}.", error.Message);
            }
        }
    }
}
