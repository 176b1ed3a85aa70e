namespace Courtlark.Net;

/// <summary>
/// The session's second reliable protocol: whole messages in order, cut into segments that are acknowledged one by one and resent
/// on a timer or when later ones overtake them. It has no socket, no clock and no lock. Times are milliseconds, windows count segments.
/// </summary>
/// <param name="output">Sends the first bytes of a buffer as one datagram. The buffer is used again at once.</param>
public sealed partial class KCP(ulong conv, Action<byte[], int> output)
{
    /// <summary>The most bytes of segments in a datagram, and of data in a segment.</summary>
    const int mtu = 1400, mss = mtu - HEADER_SIZE;

    /// <summary>A clock that is this far from the next flush has jumped.</summary>
    const int CLOCK_JUMP = 10_000;

    const uint NODELAY_MIN_RTO = 30, MAX_RTO = 60_000;
    const int MIN_INTERVAL = 10, MAX_INTERVAL = 5000;

    readonly KcpArray<Segment> buffered_segments = new();

    /// <summary>The own windows, and the peer's as last advertised.</summary>
    uint snd_wnd = 32, rcv_wnd = 32, rmt_wnd = 32;

    /// <summary>The smoothed round trip, its variation, and the retransmission time-out with its lower bound.</summary>
    uint rx_srtt, rx_rttval, rx_rto = 200, rx_minrto = 100;
    uint current, interval = 100, ts_flush = 100;
    bool updated, nodelay, nocwnd;

    /// <summary>After how many skips a segment is resent before its time; 0: never.</summary>
    uint fastresend;

    /// <summary>How far a lies after b, for sequence numbers and times that wrap.</summary>
    static int Diff(uint a, uint b) => (int)(a - b);

    /// <summary>A negative value leaves its setting as it is. No-delay mode cannot be switched off again.</summary>
    /// <param name="nc">Not 0: no congestion window.</param>
    public int NoDelay(int nodelay, int interval, int resend, int nc)
    {
        if (nodelay >= 1)
            (this.nodelay, rx_minrto) = (true, NODELAY_MIN_RTO);
        if (interval >= 0)
            this.interval = (uint)Math.Clamp(interval, MIN_INTERVAL, MAX_INTERVAL);
        if (resend >= 0)
            fastresend = (uint)resend;
        if (nc >= 0)
            nocwnd = nc != 0;
        return 0;
    }

    public int WndSize(int sndwnd, int rcvwnd)
    {
        if (sndwnd >= 1)
            snd_wnd = (uint)sndwnd;
        if (rcvwnd >= 1)
            rcv_wnd = (uint)rcvwnd;
        return 0;
    }

    /// <summary>Sets the clock, and flushes once in every interval.</summary>
    public void Update(uint current)
    {
        this.current = current;
        if (!updated || Diff(current, ts_flush) is >= CLOCK_JUMP or < -CLOCK_JUMP)
            ts_flush = current;
        updated = true;
        if (Diff(current, ts_flush) < 0)
            return;
        ts_flush += interval;
        if (Diff(current, ts_flush) >= 0)
            ts_flush = current + interval;
        flush();
    }

    /// <summary>When <see cref="Update"/> is needed next.</summary>
    public uint Check(uint current)
    {
        var wait = Diff(ts_flush, current);
        if (!updated || wait is <= 0 or >= CLOCK_JUMP)
            return current;
        foreach (var segment in snd_buf)
            wait = Math.Min(wait, Diff(segment.resendts, current));
        return current + (uint)Math.Clamp(wait, 0, interval);
    }

    void update_ack(uint rtt)
    {
        if (rx_srtt == 0)
            (rx_srtt, rx_rttval) = (rtt, rtt / 2);
        else
        {
            var delta = Math.Max(rtt, rx_srtt) - Math.Min(rtt, rx_srtt);
            rx_rttval = (3 * rx_rttval + delta) / 4;
            rx_srtt = Math.Max((7 * rx_srtt + rtt) / 8, 1);
        }
        rx_rto = Math.Clamp(rx_srtt + Math.Max(1, 4 * rx_rttval), rx_minrto, MAX_RTO);
    }
}
