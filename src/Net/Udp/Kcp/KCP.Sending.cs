using System.Buffers.Binary;

namespace Courtlark.Net;

public sealed partial class KCP
{
    [Flags]
    enum Probe
    {
        None = 0,
        Ask = 1,
        Tell = 2,
    }

    /// <summary>A segment has one byte to count the fragments after it.</summary>
    const int MAX_FRAGMENTS = 256;

    const uint FIRST_PROBE_WAIT = 7000, MAX_PROBE_WAIT = 120_000;
    const uint MIN_SSTHRESH = 2;

    /// <summary>Segments that wait for room in the window, and those in flight.</summary>
    readonly Queue<Segment> snd_queue = new(128);
    readonly KcpArray<Segment> snd_buf = new(128);

    /// <summary>The template of the segments without data.</summary>
    readonly Segment command = new(0) { conv = conv };

    /// <summary>The datagram being filled, and how many of its bytes are.</summary>
    readonly byte[] buffer = new byte[(mtu + HEADER_SIZE) * 3];
    int filled;

    /// <summary>The oldest unacknowledged sequence number, and the next to give out.</summary>
    uint snd_una, snd_nxt;

    /// <summary>The slow-start threshold, the congestion window, and that window in bytes.</summary>
    uint ssthresh = MIN_SSTHRESH, cwnd, incr;
    Probe probe;
    uint ts_probe, probe_wait;

    /// <summary>Queues a message: 0, -1 for an empty one, -2 for one with more fragments than a peer of the same settings could put together.</summary>
    public int Send(ReadOnlySpan<byte> message)
    {
        if (message.IsEmpty)
            return -1;
        var count = (message.Length - 1) / mss + 1;
        if (count > Math.Min(MAX_FRAGMENTS, rcv_wnd))
            return -2;
        while (count-- > 0)
        {
            var segment = AllocateSegment(message[..Math.Min(message.Length, mss)]);
            segment.frg = (byte)count;
            snd_queue.Enqueue(segment);
            message = message[segment.data_length..];
        }
        return 0;
    }

    void flush()
    {
        (command.wnd, command.una) = (FreeReceiveSlots, rcv_nxt);
        (command.ts, command.sn) = (0, 0);
        WriteAcks();
        WriteProbes();
        FillWindow();
        var (resentFast, lost) = WriteDueSegments();
        write();
        ShrinkCongestionWindow(resentFast, lost);
    }

    void WriteAcks()
    {
        foreach (var (sn, ts) in acklist)
        {
            (command.sn, command.ts) = (sn, ts);
            WriteCommand(ACK);
        }
        acklist.Clear();
    }

    /// <summary>A peer whose window is closed is asked for it, ever more rarely.</summary>
    void WriteProbes()
    {
        if (rmt_wnd != 0)
            ts_probe = probe_wait = 0;
        else if (probe_wait == 0)
            (probe_wait, ts_probe) = (FIRST_PROBE_WAIT, current + FIRST_PROBE_WAIT);
        else if (Diff(current, ts_probe) >= 0)
        {
            probe_wait = Math.Min(probe_wait + probe_wait / 2, MAX_PROBE_WAIT);
            ts_probe = current + probe_wait;
            probe |= Probe.Ask;
        }
        if ((probe & Probe.Ask) != 0)
            WriteCommand(WASK);
        if ((probe & Probe.Tell) != 0)
            WriteCommand(WINS);
        probe = Probe.None;
    }

    void WriteCommand(byte cmd)
    {
        if (filled + HEADER_SIZE > mtu)
            write();
        command.cmd = cmd;
        Append(command);
    }

    void FillWindow()
    {
        var window = Math.Min(snd_wnd, rmt_wnd);
        if (!nocwnd)
            window = Math.Min(window, cwnd);
        while (Diff(snd_nxt, snd_una + window) < 0 && snd_queue.TryDequeue(out var segment))
        {
            (segment.conv, segment.cmd, segment.sn, segment.fastack, segment.xmit) = (command.conv, PUSH, snd_nxt++, 0, 0);
            snd_buf.Add(segment);
        }
    }

    (bool ResentFast, bool Lost) WriteDueSegments()
    {
        bool resentFast = false, lost = false;
        foreach (var segment in snd_buf)
        {
            var grace = 0u;
            if (segment.xmit == 0)
                (segment.rto, grace) = (rx_rto, nodelay ? 0 : rx_rto / 8);
            else if (Diff(current, segment.resendts) >= 0)
                (segment.rto, lost) = (segment.rto + (nodelay ? rx_rto / 2 : rx_rto), true);
            else if (fastresend > 0 && segment.fastack >= fastresend)
                (segment.fastack, resentFast) = (0, true);
            else
                continue;
            segment.resendts = current + segment.rto + grace;
            Transmit(segment);
        }
        return (resentFast, lost);
    }

    void Transmit(Segment segment)
    {
        segment.xmit++;
        (segment.ts, segment.wnd, segment.una) = (current, command.wnd, rcv_nxt);
        if (filled + HEADER_SIZE + segment.data_length >= mtu)
            write();
        Append(segment);
    }

    void Append(Segment segment)
    {
        var bytes = buffer.AsSpan(filled, HEADER_SIZE + segment.data_length);
        segment.Data.CopyTo(bytes[segment.encode(bytes, 0)..]);
        BinaryPrimitives.WriteUInt32LittleEndian(bytes[CHECKSUM_AT..], segment_checksum(bytes));
        filled += bytes.Length;
    }

    void write()
    {
        var size = filled;
        filled = 0;
        if (size > 0)
            output(buffer, size);
    }

    void ShrinkCongestionWindow(bool resentFast, bool lost)
    {
        if (resentFast)
        {
            ssthresh = Math.Max((snd_nxt - snd_una) / 2, MIN_SSTHRESH);
            SetCongestionWindow(ssthresh + fastresend);
        }
        if (lost)
            ssthresh = Math.Max(cwnd / 2, MIN_SSTHRESH);
        if (lost || cwnd == 0)
            SetCongestionWindow(1);
    }

    /// <summary>By a segment for each acknowledgement in slow start, later by about one for each window.</summary>
    void GrowCongestionWindow()
    {
        if (cwnd >= rmt_wnd)
            return;
        if (cwnd < ssthresh)
            (cwnd, incr) = (cwnd + 1, incr + mss);
        else
        {
            incr = Math.Max(incr, mss);
            incr += mss * mss / incr + mss / 16;
            if ((cwnd + 1) * mss <= incr)
                cwnd++;
        }
    }

    void SetCongestionWindow(uint segments) => (cwnd, incr) = (segments, segments * mss);

    /// <summary>The peer has everything before this number.</summary>
    void parse_una(uint una)
    {
        var count = 0;
        while (count < snd_buf.Length && Diff(snd_buf[count].sn, una) < 0)
            count++;
        ReleaseFront(snd_buf, count);
        shrink_buf();
    }

    void parse_ack(uint sn)
    {
        if (Diff(sn, snd_una) < 0 || Diff(sn, snd_nxt) >= 0)
            return;
        var index = 0;
        while (index < snd_buf.Length && snd_buf[index].sn != sn)
            snd_buf[index++].fastack++;
        if (index < snd_buf.Length)
            ReleaseSegment(snd_buf.RemoveAt2(index));
        shrink_buf();
    }

    void shrink_buf() => snd_una = snd_buf.Length > 0 ? snd_buf[0].sn : snd_nxt;
}
