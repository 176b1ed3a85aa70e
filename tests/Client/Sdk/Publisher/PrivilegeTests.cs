namespace Courtlark.Client.Tests;

public sealed class PrivilegeTests : ClientTest
{
    [Theory]
    [InlineData("03-05 03:30", "03-05 03:59", false)]
    [InlineData("03-05 03:30", "03-05 04:00", true)]
    [InlineData("03-05 04:00", "03-05 23:00", false)]
    [InlineData("03-05 23:00", "03-06 01:00", false)]
    [InlineData("03-05 23:00", "03-06 04:00", true)]
    [InlineData("03-05 23:00", "03-07 01:00", true)]
    public void A_red_dot_returns_at_four_in_the_morning(string seen, string now, bool isDue)
    {
        Assert.Equal(isDue, PlatformPrivilegeManager.IsRedDotDue(Seconds(seen), Seconds(now)));

        static long Seconds(string time) => DateTimeOffset.Parse($"2024-{time} +08:00").ToUnixTimeSeconds();
    }

    [Theory]
    [InlineData(1u, 0u, 0u, "34567")]
    [InlineData(2u, 2u, 4u, "124567")]
    public void Privileges_and_links_depend_on_the_platform(uint platform, uint login, uint vip, string links)
    {
        PlatformPrivilegeManager.Platform = platform;
        var found = (Login: 0u, Vip: 0u);
        PlatformPrivilegeManager.InitPrivilege([2, 4, 3], ref found.Login, ref found.Vip);
        var shown = string.Concat(Enumerable.Range(0, 9).Where(PlatformPrivilegeManager.CheckLinkFlagByIndex));
        PlatformPrivilegeManager.Platform = 0;
        Assert.Equal(((login, vip), links), (found, shown));
    }
}
