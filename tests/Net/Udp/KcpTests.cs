namespace Courtlark.Net.Tests;

public sealed class KcpTests
{
    const byte PUSH = 81, ACK = 82, WASK = 83, WINS = 84;

    readonly List<byte[]> sent = [];
    readonly KCP engine;

    public KcpTests() => engine = new(Peer.CONV, (buffer, length) => sent.Add(buffer[..length]));

    internal static byte[] Segment(byte cmd, uint sn, byte[]? data = null, ushort wnd = 32, uint una = 0, byte frg = 0, uint ts = 0)
    {
        data ??= [];
        byte[] bytes =
        [
            .. BitConverter.GetBytes(Peer.CONV), cmd, frg, .. BitConverter.GetBytes(wnd),
            .. new[] { ts, sn, una, 0u, (uint)data.Length }.SelectMany(BitConverter.GetBytes), .. data,
        ];
        BitConverter.GetBytes(bytes.Aggregate(0u, (hash, value) => hash * 31 ^ value)).CopyTo(bytes, 24);
        return bytes;
    }

    List<byte[]> Update(int time)
    {
        sent.Clear();
        engine.Update((uint)time);
        return sent;
    }

    [Fact]
    public void A_long_message_leaves_in_fragments_and_an_impossible_one_is_refused()
    {
        engine.NoDelay(1, 10, 2, 1);
        Assert.Equal([-1, -2, 0], new[] { 0, 32 * 1368 + 1, 1369 }.Select(size => engine.Send(new byte[size])));
        Assert.Equal([Segment(PUSH, 0, new byte[1368], frg: 1, ts: 7), Segment(PUSH, 1, [0], ts: 7)], Update(7));
    }

    [Fact]
    public void Damaged_oversized_and_far_segments_are_neither_kept_nor_acknowledged()
    {
        byte[] flipped = [.. Segment(PUSH, 0, [1]), .. Segment(PUSH, 1, [2])];
        flipped[^1] ^= 1;
        foreach (var datagram in (byte[][])[[.. Segment(PUSH, 0, [1]), (byte)'K'], flipped, Segment(PUSH, 0, new byte[1369]), Segment(PUSH, 32, [1])])
            Assert.Equal(0, engine.Input(datagram));
        Assert.Equal(-3, engine.Input(Segment(85, 0)));
        Assert.Equal(-1, engine.PeekSize());
        Assert.Empty(Update(0));
    }

    [Fact]
    public void Every_copy_is_acknowledged_and_a_message_is_delivered_once_when_it_is_whole()
    {
        var into = new byte[3];
        Assert.Equal(-1, engine.Recv(into));
        for (var i = 0; i < 43; i++)
            engine.Input(Segment(PUSH, 0, [1, 2], frg: 1));
        Assert.Equal(-2, engine.Recv(into));
        engine.Input(Segment(PUSH, 1, [3]));
        Assert.Equal([-3, 3, -1], new[] { engine.Recv(new byte[2]), engine.Recv(into), engine.Recv(into) });
        Assert.Equal([1, 2, 3], into);
        Assert.Equal([1376, 32], Update(0).Select(datagram => datagram.Length));
        Assert.Equal(Segment(ACK, 1, una: 2), sent[1]);
    }

    [Fact]
    public void A_closed_window_is_probed_ever_more_rarely()
    {
        engine.NoDelay(0, 10, 0, 0);
        engine.Input(Segment(WINS, 0, wnd: 0));
        Assert.Equal([7000, 17_500, 33_250], Enumerable.Range(0, 40_000).Where(time => Update(time) is [[_, _, _, _, _, _, _, _, WASK, ..]]));
    }

    [Theory]
    [InlineData(0, new[] { 0, 230, 630, 1230 })]
    [InlineData(1, new[] { 0, 200, 500, 900, 1400 })]
    public void The_time_out_grows_more_slowly_in_no_delay_mode(int nodelay, int[] times)
    {
        engine.NoDelay(nodelay, 10, 0, 1);
        engine.Send([1]);
        Assert.Equal(times, Enumerable.Range(0, 1500).Where(time => Update(time).Count > 0));
    }

    [Fact]
    public void A_segment_that_was_skipped_twice_is_resent_before_its_time()
    {
        engine.NoDelay(1, 10, 2, 1);
        for (byte i = 0; i < 3; i++)
            engine.Send([i]);
        Update(0);
        engine.Input(Segment(ACK, 1));
        Assert.Empty(Update(10));
        engine.Input(Segment(ACK, 2));
        Assert.Equal([Segment(PUSH, 0, [0], ts: 20)], Update(20));
    }

    [Fact]
    public void The_congestion_window_opens_with_acknowledgements()
    {
        for (byte i = 0; i < 9; i++)
            engine.Send([i]);
        Assert.Empty(Update(0));
        Assert.Equal(33, Update(100).Single().Length);
        engine.Input(Segment(ACK, 0, ts: 100));
        Assert.Equal(2 * 33, Update(200).Single().Length);
    }
}
