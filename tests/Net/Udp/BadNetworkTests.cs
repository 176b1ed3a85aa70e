using System.Buffers.Binary;
using CsCheck;

namespace Courtlark.Net.Tests;

public sealed class BadNetworkTests
{
    /// <summary>Simulated milliseconds.</summary>
    const uint PATIENCE = 600_000;

    [Theory]
    [InlineData('R')]
    [InlineData('K')]
    public void Both_streams_arrive_whole_and_in_order_unless_a_close_signal_ends_them(char protocol) =>
        Gen.Select(Gen.Int, Gen.Int[0, 30], Gen.Int[0, 30], Gen.Int[0, 200], Gen.Int[0, 10], Gen.Int[1, 4000].Array[1, 60])
            .Sample((seed, loss, doubles, jitter, damage, sizes) =>
            {
                Wire up = new(seed, 30, loss, doubles, jitter, damage), down = new(~seed, 30, loss, doubles, jitter, damage);
                Peer client = Peer.Of(protocol, up.Send), server = Peer.Of(protocol, down.Send);
                var stream = new byte[sizes.Sum()];
                new System.Random(seed).NextBytes(stream);
                var (messages, offset) = (new Queue<int>(sizes), 0);
                bool IsOver() => client.IsClosed || server.IsClosed || client.Received.Count >= stream.Length && server.Received.Count >= stream.Length;

                for (var time = 5u; time < PATIENCE && !IsOver(); time += 5)
                {
                    if (messages.TryDequeue(out var size))
                    {
                        var message = stream[offset..(offset += size)];
                        client.Send(message);
                        server.Send(message);
                    }
                    up.Deliver(time, server.Input);
                    down.Deliver(time, client.Input);
                    client.Update(time);
                    server.Update(time);
                }
                return IsOver() && stream.AsSpan().StartsWith([.. client.Received]) && stream.AsSpan().StartsWith([.. server.Received]);
            }, iter: 150, threads: 1);

    [Theory]
    [InlineData('R')]
    [InlineData('K')]
    public void Forged_datagrams_with_right_checksums_break_nothing_and_take_no_memory(char protocol)
    {
        var random = new System.Random(1);
        var victim = Peer.Of(protocol, _ => { });
        victim.Send(new byte[60_000]);
        var allocated = 0L;
        for (var time = 1u; time < 30_000; time++)
        {
            var datagram = protocol == 'R' ? ForgeRcp(random) : ForgeKcp(random);
            var before = GC.GetAllocatedBytesForCurrentThread();
            victim.Input(datagram);
            victim.Update(time);
            victim.Received.Clear();
            allocated += GC.GetAllocatedBytesForCurrentThread() - before;
        }

        // Two full windows of segments, out of some 15 MB of forgeries.
        Assert.InRange(allocated, 0, 1_000_000);
    }

    /// <summary>Mostly small values, so that types, numbers and lengths often look right.</summary>
    static byte[] Noise(System.Random random, int size) => [.. Enumerable.Range(0, size).Select(_ => (byte)(random.Next(8) switch
    {
        < 5 => 0,
        < 7 => random.Next(1, 4),
        _ => random.Next(256),
    }))];

    static byte[] ForgeRcp(System.Random random) => RcpTests.Datagram(Noise(random, random.Next(10, 900)));

    static byte[] ForgeKcp(System.Random random)
    {
        var cmd = (byte)random.Next(80, 86);
        var una = BinaryPrimitives.ReadUInt32LittleEndian(Noise(random, 4));
        return KcpTests.Segment(cmd, (uint)random.Next(400), new byte[random.Next(1, 1500)], (ushort)random.Next(200), una, (byte)random.Next(3));
    }
}
