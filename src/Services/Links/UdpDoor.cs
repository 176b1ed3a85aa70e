using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Courtlark.Services;

/// <summary>One UDP socket for all links over it.</summary>
sealed class UdpDoor : IDisposable
{
    /// <summary>A flood must not keep the step from ending.</summary>
    const int DATAGRAMS_PER_STEP = 1024;

    /// <summary>
    /// A new link costs far more than a datagram, and a crowd from a few addresses must leave room for others. Callers who get no answer
    /// call again.
    /// </summary>
    const int NEW_LINKS_PER_STEP = 16, NEW_LINKS_PER_ADDRESS = 2;

    /// <summary>A client chooses this half of its conversation's id, and learns the other from our greeting.</summary>
    const ulong CLIENT_HALF = 0xFFFFFFFF_00000000;

    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false, ReceiveBufferSize = 1 << 20 };

    /// <summary>
    /// By their address and the id that they use: nobody who forges an address knows the whole id, and a port that is used again gets a
    /// link of its own.
    /// </summary>
    readonly Dictionary<(IPEndPoint, ulong), UdpPeer> peers = [];
    readonly byte[] buffer = new byte[2048];
    readonly int port;

    /// <summary>Whose links were opened in this step.</summary>
    readonly List<IPAddress> newcomers = [];

    public UdpDoor(IPEndPoint address)
    {
        port = address.Port;
        try
        {
            socket.SetSocketOption(SocketOptionLevel.IP, SocketOptionName.PacketInformation, true);
            socket.Bind(address);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    /// <summary>Hands the waiting datagrams to their peers.</summary>
    /// <param name="isWelcome">Whether an address may have another link: asked before the link is set up.</param>
    /// <param name="admit">Takes a new peer, or says that there is no room.</param>
    public void Accept(Func<IPAddress, bool> isWelcome, Func<Peer, bool> admit)
    {
        newcomers.Clear();
        foreach (var (key, peer) in peers)
            if (peer.IsReleased)
                peers.Remove(key);
        for (var i = 0; i < DATAGRAMS_PER_STEP && socket.Poll(0, SelectMode.SelectRead); i++)
        {
            EndPoint sender = new IPEndPoint(IPAddress.Any, 0);
            var flags = SocketFlags.None;
            try
            {
                var count = socket.ReceiveMessageFrom(buffer, ref flags, ref sender, out var route);
                var datagram = buffer.AsSpan(0, count);
                Find(datagram, (IPEndPoint)sender, route.Address, isWelcome, admit)?.Take(datagram);
            }
            catch (SocketException)
            {
                // An oversized datagram, or the report that one of ours couldn't be delivered.
            }
        }
    }

    /// <summary>Whom a datagram is for. The client's half of the id counts until the whole one is used, and never for the close signal.</summary>
    UdpPeer? Find(ReadOnlySpan<byte> datagram, IPEndPoint sender, IPAddress reachedAt, Func<IPAddress, bool> isWelcome, Func<Peer, bool> admit)
    {
        if (datagram.Length < RcpEx.CLOSE_SIZE)
            return null;
        var id = BinaryPrimitives.ReadUInt64LittleEndian(datagram);
        var half = id & CLIENT_HALF;
        var greeted = peers.GetValueOrDefault((sender, half));
        if (id == half)
            return RcpEx.IsIntact(datagram) ? greeted ?? Open(half, sender, reachedAt, isWelcome, admit) : null;
        if (greeted?.Conversation == id)
        {
            peers.Remove((sender, half));
            peers[(sender, id)] = greeted;
        }
        return peers.GetValueOrDefault((sender, id));
    }

    UdpPeer? Open(ulong half, IPEndPoint sender, IPAddress reachedAt, Func<IPAddress, bool> isWelcome, Func<Peer, bool> admit)
    {
        if (newcomers.Count == NEW_LINKS_PER_STEP || newcomers.Count(sender.Address.Equals) == NEW_LINKS_PER_ADDRESS || !isWelcome(sender.Address))
            return null;
        newcomers.Add(sender.Address);
        var peer = new UdpPeer(socket, sender, new(reachedAt, port), half | Secrets.NewNumber());
        if (admit(peer))
            return peers[(sender, half)] = peer;
        peer.Release();
        return null;
    }

    public void Dispose() => socket.Dispose();
}
