using System.Net;

namespace Courtlark.Services;

/// <summary>Lets only so many new accounts a minute come from one address.</summary>
sealed class Newcomers(ServiceOptions options)
{
    static readonly TimeSpan span = TimeSpan.FromMinutes(1);

    readonly List<(IPAddress? Address, TimeSpan At)> recent = [];

    public void Admit(IPAddress? address)
    {
        Check(address);
        recent.Add((address, options.Uptime));
    }

    /// <summary>Refuses whom <see cref="Admit"/> would refuse.</summary>
    public void Check(IPAddress? address)
    {
        var now = options.Uptime;
        recent.RemoveAll(entry => now - entry.At >= span);
        if (recent.Count(entry => Equals(entry.Address, address)) >= options.NewAccountsPerMinute)
            throw new Refusal("Many new players have come from your address. Please wait a minute.");
    }
}
