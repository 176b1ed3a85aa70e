using System.Net;
using System.Net.Sockets;

namespace Courtlark.Services;

/// <summary>The server's end of one link, over either transport.</summary>
/// <param name="reachedAt">Our own address, as this peer knows it.</param>
abstract class Peer(bool isUdp, IPEndPoint remote, IPEndPoint reachedAt)
{
    const uint BODY_LIMIT = 64 * 1024;

    /// <summary>A peer that lets more than this pile up doesn't read, and is dropped.</summary>
    public const int UNSENT_LIMIT = 4 * 1024 * 1024;

    public PacketStream Packets { get; } = new(isUdp, BODY_LIMIT);
    public IPEndPoint Remote => remote;
    public IPEndPoint ReachedAt => reachedAt;

    /// <summary>
    /// On a machine with several addresses the system may send datagrams to this peer from another one than he knows. He ignores those,
    /// so he needs TCP.
    /// </summary>
    public bool AnswersFromElsewhere
    {
        get
        {
            using var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
            try
            {
                // Sends nothing, but chooses the way.
                socket.Connect(remote);
                return !((IPEndPoint)socket.LocalEndPoint!).Address.Equals(reachedAt.Address);
            }
            catch (SocketException)
            {
                return false;
            }
        }
    }

    public Stage Stage { get; set; }

    /// <summary>The client deciphers on another thread than it takes the key on: we stay plain until it has used the key itself.</summary>
    public bool HasUsedKey { get; set; }

    /// <summary>Timestamp from which its silence is counted.</summary>
    public long LastHeard { get; set; }

    /// <summary>While this returns true, the link does not time out.</summary>
    public Func<bool>? MayBeSilent { get; set; }

    /// <summary>Who this is, from <see cref="Stage.Platform"/> on. Requests are never trusted to say it.</summary>
    public User? User { get; set; }

    /// <summary>Who this is, from <see cref="Stage.Game"/> on.</summary>
    public Seat? Seat { get; set; }

    /// <summary>Nothing more is read or queued. What is queued has a moment to leave.</summary>
    public bool IsClosed { get; private set; }

    /// <summary>Told once, between two packets, after the link has ended for whatever reason.</summary>
    public Action? Ended { get; set; }

    public abstract int Unsent { get; }

    /// <summary>Whether the transport can be closed without losing what was sent.</summary>
    public abstract bool IsDrained { get; }

    public void Send(MsgID id, Message message) => Send(id, Codec.Encode(message));

    public void Send(MsgID id, byte[] body)
    {
        if (!IsClosed && Unsent <= UNSENT_LIMIT)
            Queue(Packets.Write(id, body, HasUsedKey));
    }

    public void Close() => IsClosed = true;

    protected abstract void Queue(byte[] bytes);

    /// <summary>The next bytes of the stream; none when nothing waits. They are valid until the buffer is used again.</summary>
    public abstract ArraySegment<byte> Receive(byte[] buffer);

    public abstract void Flush();

    /// <summary>Closes the transport; called after the last flush.</summary>
    public abstract void Release();
}
