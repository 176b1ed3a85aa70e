namespace Courtlark.Client.Tests;

public sealed class StreetGameTests : PlayTest
{
    static MainPlayer Account => MainPlayer.Instance;

    static uint LevelOf(int computer) => GameSystem.Instance.NPCConfigData.GetConfigData((uint)computer)!.level;

    [Fact]
    public void A_street_game_counts_for_the_next_opponents_also_after_a_new_entry()
    {
        BeginGame();
        (Match.m_homeScore, Match.m_awayScore) = (9, 2);
        Match.GameOver();
        Turn();
        StepUntil(() => Account.StreetScore == 20);

        Restart();
        EnterHall();
        Assert.Equal(20u, Account.StreetScore);
        Account.CountStreetGame(won: false);
        StepUntil(() => Account.StreetScore == 0);
        AssertNoErrors();
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(180, 1)]
    [InlineData(190, 10)]
    [InlineData(430, 25)]
    [InlineData(580, 25)]
    public void Street_opponents_are_as_strong_as_ones_results_and_three_different_characters(int score, uint level)
    {
        EnterHall();
        LuaHelper.SetPlayerSetting("StreetScore", $"{score}");
        for (var game = 0; game < 30; game++)
        {
            var drawn = Client.RandomRoleInBase(3);
            Assert.Distinct(drawn);
            Assert.All(drawn, computer => Assert.Equal(level, LevelOf(computer)));
        }
    }
}
