namespace Courtlark.Client.Tests;

public sealed class ZekDataStatisticsTests : ClientTest
{
    [Fact]
    public void Reports_every_player_of_an_account_that_has_three()
    {
        var data = PlayTest.GameData();
        (data.match_type, data.league_type) = (MatchType.MT_1V1PLUS, LeagueType.LT_CHALLENGE);
        var match = PlayTest.CreateMatch(data);
        var player = match.playerMgr.First(player => player.m_roleInfo.acc_id == "1");
        player.maxVelocity = new(5, 500);
        var report = new ZekDataStatistics();
        report.SetPlayerData(match.m_config.matchData, "1");

        var record = report.GenerateSecurityEndGame(match, player, 2, [7, 30], [3, 4]);

        Assert.Equal((1001u, 1002u, 1005u), (record.roundroleid, record.roundrole2id, record.roundrole3id));
        Assert.Equal((2u, "7,30", "3,4"), (record.roundpausecount, record.roundpausetimedetail, record.roundpausetimeintervaldetail));
        Assert.Equal((5500u, 5500u, 0u), (record.roundplayerspeedmax, record.roundrole1speedmax, record.roundrole2speedmax));
        Assert.Equal((0u, 0u), (record.roundskill4castendurancemin, record.roundplayershootframemin));
        Assert.Equal("", record.roundrole3skill4attrlist);
    }

    [Fact]
    public void Unknown_account_gives_an_empty_report()
    {
        var match = PlayTest.CreateMatch(PlayTest.GameData());
        var report = new ZekDataStatistics();
        report.SetPlayerData(match.m_config.matchData, "nobody");

        Assert.Equal(0u, report.GenerateSecurityEndGame(match, match.playerMgr.m_Players[0], 0, [], []).roundroleid);
    }
}
