using System.Buffers.Binary;
using System.Runtime.InteropServices;
using Courtlark.Net;
using Courtlark.Net.Tests;

namespace Courtlark.Benchmarks.Network;

/// <summary>
/// <c>udp</c>: milliseconds from a press until the turn that carries it is back, on a simulated link with a hand-set clock, and what
/// the engines allocate meanwhile.
/// </summary>
static class TurnLatency
{
    const uint ONE_WAY = 30, TURN = 50, TRANSPORT_STEP = 5, DURATION = 1_800_000, WARM_UP = 10_000;
    const int PRESSES_PER_SECOND = 5;

    /// <summary>About the size of both packets. The first four bytes count the presses so far.</summary>
    const int MESSAGE_SIZE = 40;

    public static void Print()
    {
        Console.WriteLine("protocol  loss  median  99th percentile  engine bytes per turn");
        foreach (var (protocol, name) in (ReadOnlySpan<(char, string)>)[('R', nameof(RcpEx)), ('K', nameof(KCP))])
            foreach (var loss in (int[])[0, 5, 20])
            {
                var (waits, bytes) = Measure(protocol, loss);
                Console.WriteLine($"{name,-8} {loss,3} % {waits[waits.Count / 2],4} ms {waits[waits.Count * 99 / 100],13} ms {bytes,22:F2}");
            }
        Console.WriteLine($"A client's whole link, for an input sent and a turn received and decoded: {LinkCost.BytesPerTurn()} bytes");
        Console.WriteLine($"Of these, the two messages: {LinkCost.MessageBytesPerTurn()} bytes");
    }

    static (List<uint> Waits, double BytesPerTurn) Measure(char protocol, int loss)
    {
        Wire up = new(1, ONE_WAY, loss), down = new(2, ONE_WAY, loss);
        var meter = new AllocationMeter();
        Peer client = Peer.Of(protocol, meter.Excluding(up.Send)), server = Peer.Of(protocol, meter.Excluding(down.Send));
        Action<byte[]> toServer = server.Input, toClient = client.Input;
        var random = new Random(3);
        List<uint> pressedAt = [], waits = [];
        var pressesAtServer = 0;
        for (var time = 1u; time < DURATION; time++)
        {
            if (random.Next(1000) < PRESSES_PER_SECOND)
            {
                pressedAt.Add(time);
                client.Send(Message(pressedAt.Count));
            }
            if (time % TURN == 0)
                server.Send(Message(pressesAtServer));
            if (time == WARM_UP)
                meter.Bytes = 0;
            meter.Start();
            up.Deliver(time, toServer);
            down.Deliver(time, toClient);
            if (time % TRANSPORT_STEP == 0)
            {
                server.Update(time);
                client.Update(time);
            }
            meter.Stop();
            pressesAtServer = Math.Max(pressesAtServer, TakeNewest(server.Received));
            for (var answered = TakeNewest(client.Received); waits.Count < answered;)
                waits.Add(time - pressedAt[waits.Count]);
        }
        waits.Sort();
        return (waits, (double)meter.Bytes * TURN / (DURATION - WARM_UP));
    }

    static byte[] Message(int presses)
    {
        var message = new byte[MESSAGE_SIZE];
        BinaryPrimitives.WriteInt32LittleEndian(message, presses);
        return message;
    }

    /// <summary>Removes the whole messages and returns the count in the last; 0 without any.</summary>
    static int TakeNewest(List<byte> stream)
    {
        var whole = stream.Count / MESSAGE_SIZE * MESSAGE_SIZE;
        var presses = whole == 0 ? 0 : BinaryPrimitives.ReadInt32LittleEndian(CollectionsMarshal.AsSpan(stream)[(whole - MESSAGE_SIZE)..]);
        stream.RemoveRange(0, whole);
        return presses;
    }
}
