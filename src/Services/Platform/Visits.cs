using System.Net;

namespace Courtlark.Services;

/// <summary>Tells the host's console who comes and goes.</summary>
sealed class Visits(Users users, ServiceOptions options)
{
    /// <summary>A player who reconnects within this time has not left.</summary>
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    readonly Dictionary<User, (string Name, IPAddress Address, TimeSpan SeenAt)> visitors = [];

    public void Step()
    {
        var now = options.Uptime;
        foreach (var user in users.Online)
        {
            var isNew = !visitors.ContainsKey(user);
            var (name, address) = (user.Account.Name, user.Link!.Remote.Address);
            visitors[user] = (name, address, now);
            if (isNew)
                Tell($"{name}{PhoneOf(user.Account)} is here", address);
        }
        foreach (var (user, (name, address, seenAt)) in visitors)
            if (now - seenAt >= patience && visitors.Remove(user))
                Tell($"{name} has left", address);
    }

    /// <summary>Lets the host match a verification code on the console to the player who used it.</summary>
    static string PhoneOf(Account account) => account.Phone is { } phone ? $" (phone ending in {phone[^4..]})" : "";

    void Tell(string news, IPAddress address) => options.Log($"{news} ({address}), {visitors.Count} online");
}
