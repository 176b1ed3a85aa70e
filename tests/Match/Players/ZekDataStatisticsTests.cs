namespace Courtlark.Match.Tests;

public class ZekDataStatisticsTests
{
    [Fact]
    public void Reports_every_player_of_an_account_that_has_three()
    {
        var data = TestMatch.Data(MatchType.MT_1V1PLUS, 1, 1);
        foreach (var account in data.role_players)
        {
            for (uint role = 1; role < 3; role++)
                account.roles.Add(new() { acc_id = account.acc_id, id = 1002 + role, index = role, level = 1 });
        }
        var match = TestMatch.Create(data);
        var player = match.playerMgr.First(player => player.m_roleInfo.acc_id == "100");
        player.maxVelocity = new(5, 500);
        var report = new ZekDataStatistics();
        report.SetPlayerData(data, "100");

        var record = report.GenerateSecurityEndGame(match, player, 2, [7, 30], [3, 4]);

        Assert.Equal((1001u, 1003u, 1004u), (record.roundroleid, record.roundrole2id, record.roundrole3id));
        Assert.Equal((2u, "7,30", "3,4"), (record.roundpausecount, record.roundpausetimedetail, record.roundpausetimeintervaldetail));
        Assert.Equal((5500u, 5500u, 0u), (record.roundplayerspeedmax, record.roundrole1speedmax, record.roundrole2speedmax));
        Assert.Equal((0u, 0u), (record.roundskill4castendurancemin, record.roundplayershootframemin));
        Assert.Equal("", record.roundrole3skill4attrlist);
    }

    [Fact]
    public void Unknown_account_gives_an_empty_report()
    {
        var data = TestMatch.Data(MatchType.MT_NORMAL);
        var match = TestMatch.Create(data);
        var report = new ZekDataStatistics();
        report.SetPlayerData(data, "nobody");

        Assert.Equal(0u, report.GenerateSecurityEndGame(match, match.playerMgr.m_Players[0], 0, [], []).roundroleid);
    }
}
