using System.Net;

namespace Courtlark.Services;

/// <summary>Lets only so many new accounts a minute come from one address.</summary>
sealed class Newcomers(ServiceOptions options)
{
    static readonly TimeSpan span = TimeSpan.FromMinutes(1);

    readonly List<(IPAddress? Address, DateTimeOffset At)> recent = [];

    public void Admit(IPAddress? address)
    {
        var now = options.Time.GetUtcNow();
        recent.RemoveAll(entry => now - entry.At >= span);
        if (recent.Count(entry => Equals(entry.Address, address)) >= options.NewAccountsPerMinute)
            throw new Refusal("Many new players have come from your address. Please wait a minute.");
        recent.Add((address, now));
    }
}
