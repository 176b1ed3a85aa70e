using System.Net;
using System.Net.Sockets;

namespace Courtlark.Client.Tests;

/// <summary>Stands between the clients and a UDP port on loopback. In both directions it loses, doubles and delays a tenth of the datagrams each.</summary>
sealed class LossyRelay : IDisposable
{
    readonly Socket front = Open();

    /// <summary>By client: the server tells its peers apart by their addresses.</summary>
    readonly Dictionary<EndPoint, Socket> backs = [];
    readonly List<Action> delayed = [];
    readonly Random chance = new(7);
    readonly byte[] buffer = new byte[2048];

    public int Port => ((IPEndPoint)front.LocalEndPoint!).Port;
    public int Lost { get; private set; }

    static Socket Open()
    {
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        return socket;
    }

    /// <summary>Passes on what has arrived, and behind it what was held back the last time.</summary>
    public void Step(int serverPort)
    {
        Action[] late = [.. delayed];
        delayed.Clear();
        while (Receive(front) is var (client, datagram))
        {
            if (!backs.TryGetValue(client, out var back))
                backs[client] = back = Open();
            Pass(() => back.SendTo(datagram, new IPEndPoint(IPAddress.Loopback, serverPort)));
        }
        foreach (var (client, back) in backs)
            while (Receive(back) is var (_, datagram))
                Pass(() => front.SendTo(datagram, client));
        Array.ForEach(late, send => send());
    }

    (EndPoint Sender, byte[] Datagram)? Receive(Socket socket)
    {
        EndPoint sender = new IPEndPoint(IPAddress.Any, 0);
        try
        {
            if (!socket.Poll(0, SelectMode.SelectRead))
                return null;
            var count = socket.ReceiveFrom(buffer, ref sender);
            return (sender, buffer[..count]);
        }
        catch (SocketException error) when (error.SocketErrorCode == SocketError.ConnectionReset)
        {
            // Windows reports an error here when an earlier datagram hit the closed port of a killed client.
            return null;
        }
    }

    void Pass(Action send)
    {
        switch (chance.Next(10))
        {
            case 0:
                Lost++;
                break;
            case 1:
                delayed.Add(send);
                break;
            case 2:
                send();
                send();
                break;
            default:
                send();
                break;
        }
    }

    public void Dispose()
    {
        front.Dispose();
        foreach (var back in backs.Values)
            back.Dispose();
    }
}
