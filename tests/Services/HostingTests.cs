namespace Courtlark.Services.Tests;

public sealed class HostingTests : StandTest
{
    [Fact]
    public void The_first_window_hosts_on_a_free_port_and_the_second_joins_it_with_a_folder_of_its_own()
    {
        var data = Path.Combine(stand.Folder, "game");
        var onTakenPort = stand.Options with { DataFolder = Path.Combine(data, "services"), HttpPort = stand.Services.HttpPort };
        using (var first = Hosting.HostOrJoin(data, onTakenPort))
        using (var second = Hosting.HostOrJoin(data, onTakenPort))
        {
            Assert.Equal((true, false), (first.IsHost, second.IsHost));
            Assert.Equal(first.Settings, second.Settings);
            Assert.Equal((data, Path.Combine(data, "player2")), (first.PlayerFolder, second.PlayerFolder));
        }
        using var next = Hosting.HostOrJoin(data, onTakenPort);
        Assert.Equal((true, data), (next.IsHost, next.PlayerFolder));
    }

    [Fact]
    public void A_friend_joins_by_address_and_is_told_when_nobody_answers()
    {
        var (data, address) = (Path.Combine(stand.Folder, "friend"), $"127.0.0.1:{stand.Services.HttpPort}");
        using (var friend = Hosting.Join(data, address))
            Assert.Equal((false, stand.Services.Settings), (friend.IsHost, friend.Settings));
        Assert.Contains("No game answers", Assert.Throws<IOException>(() => Hosting.Join(data, $"{address}/elsewhere")).Message);
    }

    [Fact]
    public void A_damaged_accounts_file_stops_the_start_and_stays_as_it_is()
    {
        var file = Path.Combine(stand.Folder, "accounts.json");
        File.WriteAllText(file, "{\"Accounts\":");
        Assert.Contains(file, Assert.Throws<IOException>(stand.Restart).Message);
        Assert.Equal("{\"Accounts\":", File.ReadAllText(file));
    }
}
