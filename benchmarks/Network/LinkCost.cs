using Courtlark.Net;
using Courtlark.Net.Tests;
using vesk.proto.msg;

namespace Courtlark.Benchmarks.Network;

/// <summary>What a turn allocates in a client's game link: socket, session, packets and messages.</summary>
sealed class LinkCost : INetHost
{
    const int TURNS = 2000;

    static PlayFrame Turn => new() { frames = { new() { frame_num = 1, inputs = { 1, 2, 3, 4, 5, 6 } } } };

    /// <summary>The share of the two message objects: the input and the decoded turn.</summary>
    public static long MessageBytesPerTurn()
    {
        var (meter, body) = (new AllocationMeter(), Courtlark.Protocol.Codec.Encode(Turn));
        meter.Start();
        for (var i = 0; i < TURNS; i++)
        {
            GC.KeepAlive(new ClientInput());
            GC.KeepAlive(Courtlark.Protocol.Codec.Decode<PlayFrame>(body));
        }
        meter.Stop();
        return meter.Bytes / TURNS;
    }

    public static long BytesPerTurn()
    {
        Wire up = new(1), down = new(2);
        var (meter, sessions, handler, turns) = (new AllocationMeter(), new SessionManager(), new MsgHandler(), 0);
        var socket = new SimulatedSocket(meter.Excluding(up.Send));
        var server = Peer.Of('R', down.Send);
        var link = new NetworkConn(handler, "Game", NetworkConnType.eGameServer, true, new ReliableUDP(sessions, socket), new LinkCost());
        handler.RegisterHandler<PlayFrame>(MsgID.PlayFrameID, _ => turns++);
        link.Connect($"{SimulatedSocket.Server.Address}", SimulatedSocket.Server.Port, Peer.CONV);
        Action<byte[]> receive = socket.Receive;
        using var packet = link.SerializeToPack(0, Turn, MsgID.PlayFrameID).Assembly()!;
        byte[] turn = [.. packet.Filled, .. BitConverter.GetBytes(Crc16.Of(packet.Filled))];

        // The client drops the first chunk, so there is one more than it counts.
        for (var time = 50u; time <= 50 * (TURNS + 1); time += 50)
        {
            up.Deliver(time, server.Input);
            server.Send(turn);
            server.Update(time);
            meter.Start();
            link.SendPack(0, new ClientInput { input = 1 }, MsgID.ClientInputID);
            down.Deliver(time, receive);
            sessions.Update(time);
            link.Update(0.05f);
            meter.Stop();
        }
        link.Close();
        return meter.Bytes / turns;
    }

    public string AccountID => "1";
    public string PlayerID => "1";
    public uint GetServerID(NetworkConnType link) => 1;
    public string ParseHost(string host) => host;
    public void OnHeartbeat(NetworkConnType link, Heartbeat answer) { }
    public void OnSendFailed(NetworkConnType link) => throw new InvalidOperationException("The simulated link refused a packet.");
    public (IReadOnlyList<MsgID> Answers, bool Resend)? GetCoupling(MsgID request) => null;
}
