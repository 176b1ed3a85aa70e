using System.Net;

namespace Courtlark.Services;

/// <summary>Tells the host whose links are dropped, in one line a minute for each address.</summary>
sealed class DropReport(ServiceOptions options)
{
    static readonly TimeSpan interval = TimeSpan.FromMinutes(1);

    /// <summary>When the last line was written, and how many links have been dropped since.</summary>
    readonly Dictionary<IPAddress, (TimeSpan ToldAt, int Untold)> addresses = [];

    /// <param name="reason">For the host.</param>
    /// <param name="detail">For whoever looks for a fault in the game.</param>
    public void Add(IPAddress address, string reason, string detail)
    {
        options.LogDetail($"{address}: {detail}");
        if (addresses.TryGetValue(address, out var entry))
        {
            addresses[address] = entry with { Untold = entry.Untold + 1 };
            return;
        }
        addresses[address] = (options.Uptime, 0);
        options.Log($"The link from {address} is closed: {reason}");
    }

    public void Step()
    {
        var now = options.Uptime;
        foreach (var (address, (toldAt, untold)) in addresses)
        {
            if (now - toldAt < interval)
                continue;
            if (untold == 0)
            {
                addresses.Remove(address);
                continue;
            }
            addresses[address] = (now, 0);
            options.Log($"More links from {address} closed in the last minute: {untold}");
        }
    }
}
