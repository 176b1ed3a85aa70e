namespace Courtlark.Match.Tests;

public class PlayerConditionTests
{
    readonly Player player = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL, 3, 3)).m_homeTeam.m_members[0];

    /// <summary>Without the ball, in the middle area, holding the talent 2041.</summary>
    [Theory]
    [InlineData("IsWithBall=0", true)]
    [InlineData("IsWithBall=1", false)]
    [InlineData("IsWithBall!=1", true)]
    [InlineData("Area=eMiddle", true)]
    [InlineData("Area=2", true)]
    [InlineData("Area>2", false)]
    [InlineData("Area>=2&Area<3", true)]
    [InlineData("PlayerState=45", false)]
    [InlineData("PlayerState=eShoot", false)]
    [InlineData("ActiveBuff=2041", true)]
    [InlineData("ActiveBuff=2042", false)]
    [InlineData("ActiveBuff!=2042", true)]
    [InlineData("ToBasketDist=[2,5]", false)]
    [InlineData("Count=0", false)]
    [InlineData("Area=2|Area=2&IsWithBall=1", false)]
    [InlineData("IsWithBall=1&Area=1|Area=2", true)]
    [InlineData("Area=2&&IsWithBall=0", true)]
    [InlineData("|Area=2&IsWithBall=1", true)]
    public void Expressions_are_read_from_left_to_right(string expression, bool expected)
    {
        player.area = Area.eMiddle;
        player.m_buffSystem.AddTalentBuff(2041);
        Assert.Equal(expected, PlayerConditionGroup.Parse(expression).Evaluate(player));
    }

    [Theory]
    [InlineData("IsWithBall = 1", "Illegal condition: IsWithBall")]
    [InlineData("Area", "Illegal condition: Area")]
    [InlineData("Area==2", "==")]
    [InlineData("Area=eMoon", "eMoon")]
    [InlineData("Weather=1", "Weather")]
    [InlineData("ToBasketDist=[2]", "[2]")]
    [InlineData("IsWithBall=yes", "yes")]
    [InlineData("", "表达式不能为空")]
    public void Malformed_expressions_say_what_is_wrong(string expression, string message) =>
        Assert.Contains(message, Assert.ThrowsAny<Exception>(() => PlayerConditionGroup.Parse(expression)).Message);
}
