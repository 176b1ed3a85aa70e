namespace Courtlark.Match.Tests;

/// <summary>Holding the ball for long costs control: a position's rate for each second beyond its limit.</summary>
public class PenaltyTests
{
    readonly Player player = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL)).m_homeTeam.m_members[0];

    [Theory]
    [InlineData(8, 0, 0, 100)]
    [InlineData(8, 500, 0, 50)]
    [InlineData(8, 500, 512, 75)]
    [InlineData(8, 500, 1536, 125)]
    [InlineData(12, 0, 0, 0)]
    public void Holding_the_ball_for_long(int seconds, int thousandths, uint handle, uint expected)
    {
        player.m_withBallRealTime = new Number(seconds, thousandths);
        player.m_finalAttrs!["withballdent"] = handle;
        Assert.Equal(expected, AttrHelper.GetControlNumber(player, 100u));
    }
}
