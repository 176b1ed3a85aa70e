using System.Net;
using System.Net.Sockets;

namespace Courtlark.Net;

/// <summary>Receives in the background, one datagram at a time, and sends on the thread that queued the datagram.</summary>
public sealed class AsyncDgramSocket(int port = 0) : DgramSocket(port)
{
    /// <summary>After an error: one that lasts, as without a network, must not keep a processor busy.</summary>
    static readonly TimeSpan pause = TimeSpan.FromMilliseconds(10);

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
                // Windows also reports an oversized datagram, and a peer or a way to him that is gone. All may be well with the next one.
                if (Closed)
                    return;
                Debug.LogErrorFormat("udp recv done,{0}", error.Message);
                await Task.Delay(pause).ConfigureAwait(false);
            }
        }
    }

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
