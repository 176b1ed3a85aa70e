namespace Courtlark.Client.Tests;

public sealed class ResultTests : PlayTest
{
    [Fact]
    public void After_a_match_the_hall_shows_how_it_went_and_offers_the_next_one()
    {
        EnterHall();
        Client.CreateLocalGame(MatchType.MT_NORMAL, LeagueType.LT_PRACTISE, [.. MainPlayer.Instance.RoleList.Select(role => role.ID)]);
        StepUntil(() => Client.mCurMatch is { running: true });
        (Match.m_homeScore, Match.m_awayScore, Match.over) = (3, 5, true);
        Match.playerMgr.m_Players[0].mStatistics.success_rebound_times = 4;

        MatchMsgCenter.BackToHallByMatch(Match);
        StepUntil(() => Scenes.Find("UIChallengeResult(Clone)") != null);
        Step(2);
        Assert.Null(Client.mCurMatch);
        var result = Scenes.Find("UIChallengeResult(Clone)/Window")!;
        Assert.Equal(["DEFEAT", "3", "5", "4"], new[] { "Title", "Own", "Other", "Rows/Own1/Rebound" }.Select(path => result.Need<Label>(path).Text));
        var again = result.Need("Again");
        again.On.Click!(again);
        StepUntil(() => Client.mCurMatch != null);
    }
}
