namespace Courtlark.Net;

/// <summary>Estimates the retransmission time-out from measured round trips. All times are milliseconds.</summary>
public sealed class ReliableRtoCalc
{
    uint minRto = 20, maxRto = 3000, rto = 200;

    /// <summary>The smoothed round trip and its variation.</summary>
    double srtt, rttval = 0.75;

    public uint Rto => rto;
    public uint MaxRto => maxRto;

    public void Update(uint rtt)
    {
        var delta = rtt - srtt;
        srtt += delta / 8;
        rttval += (Math.Abs(delta) - rttval) / 4;
        rto = (uint)Math.Clamp(srtt + 4 * rttval + 0.5, minRto, maxRto);
    }

    /// <summary>Each retransmission waits half a time-out longer than the one before; 0 stands for the first transmission.</summary>
    public uint NextRto(uint previous) => previous == 0 ? rto : Math.Min(previous + Math.Max(rto / 2, 1), MaxRto);

    public void SetRtoBound(uint a, uint b)
    {
        (minRto, maxRto) = (Math.Min(a, b), Math.Max(a, b));
        rto = Math.Clamp(rto, minRto, maxRto);
    }
}
