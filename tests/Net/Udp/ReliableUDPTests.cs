using System.Net;
using System.Net.Sockets;
using static Courtlark.Net.NetworkConn;

namespace Courtlark.Net.Tests;

/// <summary>A game link over reliable UDP, with a hand-set clock and a server that is only an engine.</summary>
public sealed class ReliableUDPTests : Listener, IDisposable
{
    const ulong RELAY = 7ul << 32;

    readonly FakeLogger log = new();
    readonly FakeHost host = new();
    readonly SessionManager sessions = new();
    readonly Wire up = new(1), down = new(2);
    readonly SimulatedSocket socket;
    readonly Peer server;
    readonly NetworkConn link;
    readonly List<NetworkEvent> events = [];
    readonly List<string> heard = [];
    uint time;

    public ReliableUDPTests()
    {
        var handler = new MsgHandler();
        handler.RegisterHandler<LogoutResp>(MsgID.LogoutRespID, message => heard.Add(message.acc_id));
        socket = new(up.Send);
        server = Peer.Of('R', down.Send);
        link = new(handler, "Game", NetworkConnType.eGameServer, true, new ReliableUDP(sessions, socket), host);
        link.AddEventListener(this);
    }

    void Listener.OnEvent(NetworkEvent nEvent, NetworkConn sender) => events.Add(nEvent);

    public void Dispose() => link.Close();

    static byte[] CloseSignal => [.. BitConverter.GetBytes(Peer.CONV), 0, 0];

    void Step(int steps = 4)
    {
        for (var i = 0; i < steps; i++)
        {
            up.Deliver(time += 5, server.Input);
            server.Update(time);
            down.Deliver(time, socket.Receive);
            sessions.Update(time);
            link.Update(0.005f);
        }
    }

    void Call() => link.Connect($"{SimulatedSocket.Server.Address}", SimulatedSocket.Server.Port, RELAY);

    void Connect()
    {
        Call();
        server.Send([.. "ok"u8]);
        Step();
    }

    byte[] Packet(string text)
    {
        var sender = new FakeSocket();
        new NetworkConn(new(), "Server", NetworkConnType.eLoginServer, true, sender, host).SendPack(0, new LogoutResp { acc_id = text }, MsgID.LogoutRespID);
        return sender.Sent[0];
    }

    [Fact]
    public void The_first_answer_completes_the_id_and_packets_flow_until_the_close_signal()
    {
        Connect();
        Assert.Contains($"Log: udp connected, conv:{Peer.CONV}", log.Lines);
        Assert.Equal("connect"u8.ToArray(), server.Received[..7]);
        var stream = server.Received[7..].ToArray();
        Assert.Equal("two", link.DecodeBuffer(stream, stream.Length).Single().Deserialize<GatewayHandshakeReq>().acc_id);

        // The last packets come together with the close signal.
        server.Send([.. Packet(new string('x', 2000)), .. Packet("bye")]);
        server.Update(time);
        down.Send(CloseSignal);
        Step();
        Assert.Equal([new string('x', 2000), "bye"], heard);
        Assert.Equal([NetworkEvent.disconnected], events);
        Assert.Contains($"Log: udp:disconnected,conv:{Peer.CONV}", log.Lines);
        Assert.False(link.SendPack(0, new Logout(), MsgID.LogoutID));
        Assert.EndsWith("session closed", log.Lines[^1]);
    }

    [Fact]
    public void A_close_signal_as_the_first_answer_is_a_failed_connect()
    {
        Call();
        Assert.True(link.m_ClientSocket!.IsConnecting());
        socket.Receive(CloseSignal);
        Step();
        Assert.Equal([NetworkEvent.connectFail], events);
    }

    [Fact]
    public void Strangers_and_damaged_datagrams_neither_take_a_session_over_nor_end_it()
    {
        IPEndPoint[] strangers = [new(SimulatedSocket.Server.Address, 9001), new(IPAddress.Parse("192.0.2.2"), SimulatedSocket.Server.Port)];
        var wrongId = RcpTests.Datagram(new byte[10]);
        wrongId[0] ^= 1;
        Call();
        foreach (var stranger in strangers)
            socket.Receive(stranger, RcpTests.Datagram(new byte[10], RELAY | 99));
        socket.Receive(wrongId);
        socket.Receive([1, 2, 3]);
        sessions.Update(1);
        Assert.True(link.m_ClientSocket!.IsConnecting());

        server.Send([.. "ok"u8]);
        Step();
        foreach (var stranger in strangers)
            socket.Receive(stranger, CloseSignal);
        server.Send(Packet("still here"));
        Step();
        Assert.Equal(["still here"], heard);
        Assert.Empty(events);
        Assert.Contains($"Error: no session found:{RELAY | 99}", log.Lines);
    }

    [Fact]
    public void A_closed_link_is_silent_and_frees_its_id()
    {
        Connect();
        link.SendPack(0, new Logout(), MsgID.LogoutID);
        link.Close();
        var before = server.Received.Count;
        Step(100);
        Assert.Equal(before, server.Received.Count);
        Assert.Empty(events);
        sessions.CreateSession(socket, SimulatedSocket.Server, Peer.CONV);
        Assert.DoesNotContain(log.Lines, line => line.StartsWith("Error"));
    }

    [Fact]
    public void A_real_socket_finds_its_server_by_name_and_outlasts_junk_and_errors()
    {
        using var door = new UdpClient(new IPEndPoint(IPAddress.Loopback, 0));
        var caller = new IPEndPoint(IPAddress.Any, 0);
        var answering = Peer.Of('R', datagram => door.Send(datagram, caller));
        var own = new AsyncDgramSocket();
        // As Windows reports a way to the server that breaks for a moment.
        own.EventPacketReceived += (_, _, datagram) =>
        {
            if (datagram.Count == 3)
                throw new SocketException((int)SocketError.NetworkReset);
        };
        var real = new ReliableUDP(sessions, own) { parent = link };
        real.Connect("localhost", ((IPEndPoint)door.Client.LocalEndPoint!).Port, RELAY);
        Assert.False(real.IsConnecting());
        StepUntil(() => door.Available > 0);

        answering.Input(door.Receive(ref caller));
        foreach (var size in (int[])[0, 3, 5000])
            door.Send(new byte[size], caller);
        answering.Send([.. "ok"u8]);
        answering.Update(time);
        answering.Send(Packet("hello"));
        answering.Update(time);
        StepUntil(() => heard.Count > 0);
        Assert.Equal(["hello"], heard);
        real.Close();

        void StepUntil(Func<bool> done) => Assert.True(SpinWait.SpinUntil(() =>
        {
            sessions.Update(++time);
            real.Update(0);
            link.UpdatePacks();
            return done();
        }, TimeSpan.FromSeconds(30)));
    }
}
