using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;

namespace Courtlark.Services;

/// <summary>One UDP socket for all links over it; peers are told apart by their address.</summary>
sealed class UdpDoor : IDisposable
{
    /// <summary>A flood must not keep the step from ending.</summary>
    const int DATAGRAMS_PER_STEP = 1024;

    /// <summary>A new link costs far more than a datagram. Callers who get no answer call again.</summary>
    const int NEW_LINKS_PER_STEP = 8;

    readonly Socket socket = new(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp) { Blocking = false, ReceiveBufferSize = 1 << 20 };
    readonly Dictionary<IPEndPoint, UdpPeer> peers = [];
    readonly byte[] buffer = new byte[2048];
    readonly int port;
    int newLinks;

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
        newLinks = 0;
        foreach (var (address, peer) in peers)
            if (peer.IsReleased)
                peers.Remove(address);
        for (var i = 0; i < DATAGRAMS_PER_STEP && socket.Poll(0, SelectMode.SelectRead); i++)
        {
            EndPoint sender = new IPEndPoint(IPAddress.Any, 0);
            var flags = SocketFlags.None;
            try
            {
                var count = socket.ReceiveMessageFrom(buffer, ref flags, ref sender, out var route);
                var datagram = buffer.AsSpan(0, count);
                (peers.GetValueOrDefault((IPEndPoint)sender) ?? Open((IPEndPoint)sender, route.Address, datagram, isWelcome, admit))?.Take(datagram);
            }
            catch (SocketException)
            {
                // An oversized datagram, or the report that one of ours couldn't be delivered.
            }
        }
    }

    /// <summary>Only an intact datagram whose id still lacks our half opens a link.</summary>
    UdpPeer? Open(IPEndPoint sender, IPAddress reachedAt, ReadOnlySpan<byte> datagram, Func<IPAddress, bool> isWelcome, Func<Peer, bool> admit)
    {
        if (newLinks == NEW_LINKS_PER_STEP || !RcpEx.IsIntact(datagram) || BinaryPrimitives.ReadUInt32LittleEndian(datagram) != 0
            || !isWelcome(sender.Address))
            return null;
        newLinks++;
        var peer = new UdpPeer(socket, sender, new(reachedAt, port), BinaryPrimitives.ReadUInt64LittleEndian(datagram) | Secrets.NewNumber());
        if (admit(peer))
            return peers[sender] = peer;
        peer.Release();
        return null;
    }

    public void Dispose() => socket.Dispose();
}
