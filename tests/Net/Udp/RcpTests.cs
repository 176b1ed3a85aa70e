using System.Net;

namespace Courtlark.Net.Tests;

public sealed class RcpTests
{
    readonly List<byte[]> sent = [];
    readonly RcpEx engine;

    public RcpTests()
    {
        engine = new(Peer.CONV, (buffer, length) => sent.Add(buffer[..length]));
        engine._MakeReliableBuffer(new IPEndPoint(IPAddress.Loopback, 1));
    }

    /// <summary>Puts the conversation id before head and records, and the checksum after them.</summary>
    internal static byte[] Datagram(byte[] body, ulong conv = Peer.CONV)
    {
        byte[] content = [.. BitConverter.GetBytes(conv), .. body];
        return [.. content, .. BitConverter.GetBytes(Crc16.Of(content))];
    }

    static byte[] Hex(string text) => Convert.FromHexString(text.Replace(" ", ""));

    /// <summary>Takes records after a head with the time 9.</summary>
    void Hear(string records) => engine.Input(Datagram(Hex("09000000 00000000 1000" + records)), () => Assert.Fail("Closed."));

    List<byte[]> Update(uint time, params byte[][] messages)
    {
        sent.Clear();
        foreach (var message in messages)
            engine.Send(time, message);
        engine.Update(time);
        return sent;
    }

    [Fact]
    public void New_bytes_share_a_payload_and_take_the_two_newest_unacknowledged_along()
    {
        Assert.Equal([Datagram(Hex("01000000 00000000 1000  02 00000000 0200 A0A1"))], Update(1, [0xA0], [0xA1]));
        Update(2, [0xB0]);
        Update(3, [0xC0]);
        Assert.Equal([Datagram(Hex("04000000 00000000 1000  02 03000000 0100 D0  02 01000000 0100 B0  02 02000000 0100 C0"))], Update(4, [0xD0]));
        Assert.Empty(Update(5));
    }

    [Fact]
    public void A_payload_holds_521_bytes_and_the_first_window_16_payloads()
    {
        Assert.Equal([548, 27 + 479], Update(1, new byte[1000]).Select(datagram => datagram.Length));
        Assert.Equal(14, Update(2, new byte[521 * 20]).Count);
        Assert.Equal(521 * 6, engine.Backlog);
    }

    [Fact]
    public void Each_retransmission_waits_half_a_time_out_longer()
    {
        Update(0, [1]);
        Assert.Equal([200, 500, 900, 1400], Enumerable.Range(1, 1500).Where(time => Update((uint)time).Count > 0));
    }

    [Fact]
    public void A_payload_beyond_a_gap_is_kept_but_acknowledged_only_when_it_comes_again()
    {
        Hear("02 02000000 0100 CC");
        Assert.Empty(Update(1));
        Hear("02 02000000 0100 CC");
        Assert.Equal([Datagram(Hex("02000000 00000000 1000  03 02000000 09000000"))], Update(2));
        Assert.Equal(0, engine.PeekSize());

        // An empty payload, a byte of no known type, a whole record and a cut one.
        Hear("02 00000000 0000  7F  02 01000000 0100 BB  02 03000000 0500 DD");
        var stream = new byte[9];
        Assert.Equal(1, engine.PeekSize());
        Assert.Equal([0xBB, 0xCC], stream[..engine.Recv(stream)]);
    }

    [Fact]
    public void The_stream_goes_on_where_the_sequence_numbers_wrap()
    {
        ReliableBuffer sender = new(64, 10, uint.MaxValue - 40), receiver = new(64, 10, uint.MaxValue - 40);
        var time = 0u;
        ReliableFlusher To(ReliableBuffer peer) => new(538, new byte[548], 8, (buffer, start, length) => peer.Input(time, buffer.AsSpan(start, length)));
        var (stream, received, count) = (Enumerable.Range(0, 2000).Select(i => (byte)(i / 10)).ToArray(), new byte[2000], 0);
        sender.Put(0, stream);
        while ((time += 5) < 200)
        {
            sender.Update(time, To(receiver), 2);
            count += receiver.Get(received.AsSpan(count));
            receiver.Update(time, To(sender), 2);
        }
        Assert.Equal(stream, received);
        Assert.True(sender.IsDrained);
    }
}
