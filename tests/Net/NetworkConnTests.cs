using CsCheck;

namespace Courtlark.Net.Tests;

public class NetworkConnTests
{
    readonly FakeLogger log = new();
    readonly FakeHost host = new();
    readonly FakeSocket socket = new();

    NetworkConn Link(NetworkConnType type = NetworkConnType.ePlatformServer, bool isUDP = false) => new(new(), "Test", type, isUDP, socket, host);

    static bool Send(NetworkConn link, MsgID id = MsgID.ClientInputID) =>
        id == MsgID.HeartbeatID ? link.SendPack(0, new Heartbeat(), id) : link.SendPack(0, new ClientInput { input = 0x00070105 }, id);

    static string Hex(byte[] bytes) => Convert.ToHexStringLower(bytes);

    [Fact]
    public void Headers_on_the_wire()
    {
        var tcp = new PackTCP(5 << 4, 0, 9570, 6, "2") { Src = 7 };
        Assert.Equal("500000000000000062250000060000000200000000000000", Hex(tcp.Assembly().Filled.ToArray()));
        tcp.SetEncrypted();
        Assert.Equal("500000800700000062250000060000000200000000000000", Hex(tcp.Assembly().Filled.ToArray()));

        var udp = new PackUDP(3, 9570, 6);
        udp.SetEncrypted();
        Assert.Equal("0d00000300006225", Hex(udp.Assembly().Filled.ToArray()));
    }

    [Fact]
    public void Fields_that_a_header_cannot_hold_are_not_sent()
    {
        var pack = new PackUDP(1, 9570, 1 << 23) { BodyBuffer = CBuffer.Create(0) };
        Assert.Contains("Error: PackUDP assemble failed: length 8388608 is out of range.", log.Lines);
        Assert.False(Link(isUDP: true).SendPack(pack));
        Assert.Empty(socket.Sent);
        Assert.Single(host.Failures);
    }

    [Fact]
    public void Messages_are_numbered_and_heartbeats_are_not()
    {
        uint[] Numbers(bool isUDP)
        {
            socket.Sent.Clear();
            var link = Link(isUDP: isUDP);
            link.disableEncrypt();
            foreach (var id in (MsgID[])[MsgID.ClientInputID, MsgID.ClientInputID, MsgID.ClientInputID, MsgID.HeartbeatID, MsgID.ClientInputID])
                Send(link, id);
            return [.. socket.Sent.Select(bytes => isUDP ? BitConverter.ToUInt32(bytes, 3) & 0xFFFFFF : BitConverter.ToUInt32(bytes) >> 4)];
        }

        Assert.Equal([0, 1, 2, 3, 3], Numbers(false));
        Assert.Equal([0, 1, 2, 2, 3], Numbers(true));
    }

    [Theory]
    [InlineData(NetworkConn.EncryptType.WHOLE_ENCRYPT, "44332211444400")]
    [InlineData(NetworkConn.EncryptType.HEAD_ENCRYPT, "44332211440000")]
    [InlineData(NetworkConn.EncryptType.NOT_ENCRYPT, "00000000000000")]
    public void The_cipher_undoes_itself(NetworkConn.EncryptType mode, string expected)
    {
        var link = Link();
        link.setEncrypt(mode, 5, 0x11223344);
        var body = new byte[7];
        link.enDecrypt(body, 6);
        Assert.Equal(expected, Hex(body));
        link.enDecrypt(body, 6);
        Assert.Equal(new byte[7], body);
    }

    [Fact]
    public void Only_platform_and_game_are_enciphered()
    {
        foreach (var (type, isEnciphered, source) in (ReadOnlySpan<(NetworkConnType, bool, uint)>)
            [(NetworkConnType.eLoginServer, false, 0), (NetworkConnType.ePlatformServer, true, 7), (NetworkConnType.eGameServer, true, 8)])
        {
            Send(Link(type));
            Assert.Equal(isEnciphered, socket.Sent[^1][3] >> 7 == 1);
            Assert.Equal(source, BitConverter.ToUInt32(socket.Sent[^1], 4));
        }
    }

    [Fact]
    public void The_handshake_opens_a_link()
    {
        Link(NetworkConnType.eGameServer).OnConnected();
        var pack = Assert.Single(Link(NetworkConnType.eLoginServer).DecodeBuffer(socket.Sent[0], socket.Sent[0].Length));
        Assert.False(pack.IsEncrypted);
        Assert.Equal(("two", 8u), pack.Deserialize<GatewayHandshakeReq>() is var request ? (request.acc_id, request.dest_srv_id) : default);

        host.PlatformServer = 0;
        Link().OnConnected();
        Assert.Single(socket.Sent);
    }

    /// <summary>However a stream is cut and joined, the same packets come out of it.</summary>
    [Fact]
    public void Packets_survive_every_cut() =>
        Gen.Select(Gen.Bool, Gen.Byte.Array[0, 40].Array[1, 8], Gen.Int[1, 60].Array[1, 30]).Sample((isUDP, bodies, cuts) =>
        {
            socket.Sent.Clear();
            var sender = Link(isUDP: isUDP);
            foreach (var body in bodies)
            {
                var pack = sender.GenerateHeader(0, (uint)MsgID.ClientInputID, body.Length, NetworkConnType.ePlatformServer);
                pack.BodyBuffer = CBuffer.Create(body.Length);
                pack.BodyBuffer.Fill(body, true);
                sender.encrypt(pack);
                sender.SendPack(pack);
            }

            var receiver = Link(isUDP: isUDP);
            List<Pack> received = [];
            ReadOnlySpan<byte> stream = socket.Sent.SelectMany(bytes => bytes).ToArray();
            for (var i = 0; !stream.IsEmpty; i++)
            {
                var piece = stream[..Math.Min(cuts[i % cuts.Length], stream.Length)].ToArray();
                received.AddRange(receiver.DecodeBuffer(piece, piece.Length));
                stream = stream[piece.Length..];
            }
            Assert.Equal(bodies, received.Select(pack => pack.BodyBuffer!.Filled.ToArray()));
            Assert.All(received, pack => Assert.False(pack.IsEncrypted));
        }, threads: 1);

    [Fact]
    public void A_damaged_packet_is_dropped_alone()
    {
        var link = Link();
        Send(link);
        Send(link, MsgID.HeartbeatID);
        socket.Sent[0][24] ^= 1;
        byte[] both = [.. socket.Sent[0], .. socket.Sent[1]];

        Assert.Equal((uint)MsgID.HeartbeatID, Assert.Single(link.DecodeBuffer(both, both.Length)).MessageID);
        Assert.Equal([NetworkConnType.ePlatformServer], host.Heartbeats);
        Assert.Contains(log.Lines, line => line.StartsWith("Error: CRC验证失败 crcCode:"));
    }

    [Fact]
    public void A_link_that_lost_the_thread_is_given_up()
    {
        var link = Link();
        var header = new byte[24];
        header[15] = 0x7F;
        Assert.Empty(link.DecodeBuffer(header, header.Length));
        Assert.True(socket.IsClosed);
        Assert.Equal(NetworkConn.NetworkEvent.disconnected, link.networkEventState);
        Assert.Contains(log.Lines, line => line.StartsWith("Error: Decode pack error."));
    }

    sealed class Ear : NetworkConn.Listener
    {
        public readonly List<NetworkConn.NetworkEvent> Events = [];
        public void OnEvent(NetworkConn.NetworkEvent nEvent, NetworkConn sender) => Events.Add(nEvent);
    }

    [Fact]
    public void Events_are_told_in_the_next_step_and_only_the_last()
    {
        var link = Link();
        var ear = new Ear();
        link.AddEventListener(ear);
        link.AddEventListener(ear);
        link.OnConnectFailed();
        link.OnDisconnected();
        Assert.Empty(ear.Events);
        link.Update(0);
        link.Update(0);
        Assert.Equal([NetworkConn.NetworkEvent.disconnected], ear.Events);
    }

    [Fact]
    public void What_arrives_during_a_step_just_before_the_loss_is_handled_first()
    {
        var (link, ear, arrived) = (Link(), new Ear(), new List<Pack>());
        link.AddEventListener(ear);
        int? eventsBeforeLogout = null;
        link.m_handler.RegisterHandler(MsgID.LogoutRespID, _ => eventsBeforeLogout = ear.Events.Count);
        socket.Stepped = () =>
        {
            link.AddRecvPacks(arrived);
            if (arrived.Count > 0)
                return;
            arrived.Add(new((uint)MsgID.LogoutRespID, 0));
            link.OnDisconnected();
        };
        link.Update(0);
        Assert.Equal(0, eventsBeforeLogout);
        Assert.Equal([NetworkConn.NetworkEvent.disconnected], ear.Events);
    }

    [Fact]
    public void A_flood_of_packets_is_handled_over_several_steps_and_in_order()
    {
        var (link, handled) = (Link(), new List<uint>());
        link.m_handler.RegisterHandler(MsgID.LogoutRespID, pack => handled.Add(pack.Length));
        link.AddRecvPacks([.. Enumerable.Range(0, 10_000).Select(i => new Pack((uint)MsgID.LogoutRespID, (uint)i))]);
        link.Update(0);
        Assert.InRange(handled.Count, 100, 1000);
        while (handled.Count < 10_000)
            link.Update(0);
        Assert.Equal(Enumerable.Range(0, 10_000).Select(i => (uint)i), handled);

        // One that never ends is cut off, before it fills the memory.
        var ear = new Ear();
        link.AddEventListener(ear);
        link.AddRecvPacks(Enumerable.Repeat(new Pack((uint)MsgID.LogoutRespID, 0), 100_000));
        link.Update(0);
        Assert.Equal([NetworkConn.NetworkEvent.disconnected], ear.Events);
    }

    [Fact]
    public void A_closed_link_reports_the_failure()
    {
        var link = Link();
        link.Close();
        Assert.False(Send(link));
        Assert.Equal([NetworkConnType.ePlatformServer], host.Failures);
    }
}
