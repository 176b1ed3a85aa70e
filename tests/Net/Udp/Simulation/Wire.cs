namespace Courtlark.Net.Tests;

/// <summary>One direction of a simulated network. Times are milliseconds, chances are percent.</summary>
sealed class Wire(int seed, uint delay = 0, int loss = 0, int doubles = 0, int jitter = 0, int damage = 0)
{
    readonly System.Random random = new(seed);
    readonly PriorityQueue<byte[], (uint Due, int Order)> underway = new();
    uint now;
    int sent;

    public void Send(ReadOnlySpan<byte> datagram)
    {
        for (var copies = Chance(doubles) ? 2 : 1; copies > 0; copies--)
            if (!Chance(loss))
                underway.Enqueue(Chance(damage) ? Damaged(datagram.ToArray()) : datagram.ToArray(), (now + delay + (uint)random.Next(jitter + 1), sent++));
    }

    bool Chance(int percent) => random.Next(100) < percent;

    /// <summary>Cut short, or with one byte changed.</summary>
    byte[] Damaged(byte[] datagram)
    {
        var at = random.Next(datagram.Length);
        if (Chance(50))
            return datagram[..at];
        datagram[at] ^= (byte)random.Next(1, 256);
        return datagram;
    }

    public void Deliver(uint time, Action<byte[]> receive)
    {
        now = time;
        while (underway.TryPeek(out _, out var first) && first.Due <= time)
            receive(underway.Dequeue());
    }
}
