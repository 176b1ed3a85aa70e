namespace Courtlark.Client.Tests;

public sealed class RoadToTheCourtTests : ClientTest
{
    static Client Client => GameSystem.Instance.mClient!;

    static void StepUntil(Func<bool> reached, int frames = 2000)
    {
        for (var i = 0; i < frames && !reached(); i++)
            Step();
        Assert.True(reached());
    }

    [Fact]
    public void From_the_hall_into_a_game_against_the_computer()
    {
        EngineFramework.Launch();
        Step(2);
        StepUntil(() => Scenes.Active == "Hall");
        Step(20);
        Client.CreateLocalGame(MatchType.MT_NORMAL, LeagueType.LT_PRACTISE, [.. MainPlayer.Instance.RoleList.Select(role => role.ID)]);
        StepUntil(() => Client.mCurMatch != null);
        Assert.Equal(6, Client.mCurMatch!.playerMgr.m_Players.Count);
        StepUntil(() => Client.mCurMatch.running);
    }
}
