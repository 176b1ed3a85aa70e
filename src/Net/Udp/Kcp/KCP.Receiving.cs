namespace Courtlark.Net;

public sealed partial class KCP
{
    /// <summary>Segments that wait for earlier ones, sorted by number, and those that are in order and wait for <see cref="Recv"/>.</summary>
    readonly KcpArray<Segment> rcv_buf = new(128), rcv_queue = new(128);
    readonly KcpArray<(uint sn, uint ts)> acklist = new(128);

    /// <summary>The header of the segment being read.</summary>
    readonly Segment incoming = new(0);

    /// <summary>The next sequence number in order.</summary>
    uint rcv_nxt;

    ushort FreeReceiveSlots => (ushort)Math.Max(rcv_wnd - rcv_queue.Length, 0);

    /// <summary>
    /// Takes a datagram without its type byte. A damaged one is ignored as a whole. A segment of another conversation ends the reading
    /// with -1, an unknown command with -3; otherwise the result is 0.
    /// </summary>
    public int Input(ReadOnlySpan<byte> datagram)
    {
        if (!check(datagram))
            return 0;
        var oldestBefore = snd_una;
        while (SegmentSize(datagram) is > 0 and var size)
        {
            incoming.decode(datagram);
            if (incoming.conv != command.conv)
                return -1;
            if (incoming.cmd is < PUSH or > WINS)
                return -3;
            Take(incoming, datagram[HEADER_SIZE..size]);
            datagram = datagram[size..];
        }
        if (Diff(snd_una, oldestBefore) > 0)
            GrowCongestionWindow();
        return 0;
    }

    void Take(Segment header, ReadOnlySpan<byte> data)
    {
        rmt_wnd = header.wnd;
        parse_una(header.una);
        switch (header.cmd)
        {
            case PUSH when data.Length <= mss && Diff(header.sn, rcv_nxt + rcv_wnd) < 0:
                ack_push(header.sn, header.ts);
                if (Diff(header.sn, rcv_nxt) >= 0)
                    parse_data(header, data);
                break;
            case ACK:
                if (Diff(current, header.ts) >= 0)
                    update_ack(current - header.ts);
                parse_ack(header.sn);
                break;
            case WASK:
                probe |= Probe.Tell;
                break;
        }
    }

    void ack_push(uint sn, uint ts) => acklist.Add((sn, ts));

    void parse_data(Segment header, ReadOnlySpan<byte> data)
    {
        var index = rcv_buf.Length;
        while (index > 0 && Diff(rcv_buf[index - 1].sn, header.sn) > 0)
            index--;
        if (index == 0 || rcv_buf[index - 1].sn != header.sn)
        {
            var segment = AllocateSegment(data);
            (segment.sn, segment.frg) = (header.sn, header.frg);
            rcv_buf.InsertAt(segment, index);
        }
        QueueSegmentsInOrder();
    }

    void QueueSegmentsInOrder()
    {
        var count = 0;
        for (; count < rcv_buf.Length && rcv_buf[count].sn == rcv_nxt && rcv_queue.Length < rcv_wnd; rcv_nxt++)
            rcv_queue.Add(rcv_buf[count++]);
        rcv_buf.RemoveFront(count);
    }

    /// <summary>The size of the next message; -1 until all of it is there.</summary>
    public int PeekSize()
    {
        if (rcv_queue.Length == 0 || rcv_queue.Length <= rcv_queue[0].frg)
            return -1;
        var size = 0;
        foreach (var fragment in NextMessage())
            size += fragment.data_length;
        return size;
    }

    Span<Segment> NextMessage()
    {
        var count = 1;
        while (count < rcv_queue.Length && rcv_queue[count - 1].frg != 0)
            count++;
        return rcv_queue.AsSpan()[..count];
    }

    /// <summary>Takes the next message and returns its size: -1 when none waits, -2 when it is incomplete, -3 when it doesn't fit.</summary>
    public int Recv(Span<byte> into)
    {
        if (rcv_queue.Length == 0)
            return -1;
        var size = PeekSize();
        if (size < 0)
            return -2;
        if (size > into.Length)
            return -3;
        var wasFull = rcv_queue.Length >= rcv_wnd;
        var fragments = NextMessage();
        foreach (var fragment in fragments)
        {
            fragment.Data.CopyTo(into);
            into = into[fragment.data_length..];
        }
        ReleaseFront(rcv_queue, fragments.Length);
        QueueSegmentsInOrder();
        if (wasFull && rcv_queue.Length < rcv_wnd)
            probe |= Probe.Tell;
        return size;
    }
}
