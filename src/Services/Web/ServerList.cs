namespace Courtlark.Services;

/// <summary>What the login screen asks about the servers: there is one, and it is open.</summary>
static class ServerList
{
    /// <summary>"Open" would show the notice unasked. A notice with "http" in it would be taken for an address.</summary>
    public static readonly object State = new { State = "1", Open = "0", Word = "The court is closed.", Notice = "Welcome to Courtlark. Bring your friends!" };

    public static object Areas(string loginAddress) => new[]
    {
        new
        {
            BigAreaID = 1,
            DnsAddress = loginAddress,
            BigAreaList = new[] { new { AreaID = Account.ZONE, Name = "Home court", Open = "1", DefaultArea = "1", Recommend = "1" } },
        },
    };
}
