namespace Courtlark.Match.Tests;

public class TeamTests
{
    readonly GameMatch match = TestMatch.Begin(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));
    Team Home => match.m_homeTeam;

    [Fact]
    public void Big_men_come_first()
    {
        Assert.Equal([PositionType.PT_C, PositionType.PT_PF, PositionType.PT_SF], Home.m_members.Select(member => member.m_position));
        Assert.False(Home.isEnableSwitch());
    }

    [Fact]
    public void Everybody_starts_a_possession_in_turn()
    {
        var holders = Enumerable.Range(0, 4).Select(_ => Home.GetInitialBallHolder(20));
        Assert.Equal([Home.m_members[0], Home.m_members[1], Home.m_members[2], Home.m_members[0]], holders);

        Home.isQuennorShowTime = true;
        Home.QuennorShowTimePlayer.Add(Home.m_members[2]);
        Assert.Equal(Home.m_members[2], Home.GetInitialBallHolder(29));
        Assert.Equal(Home.m_members[1], Home.GetInitialBallHolder(30));
    }

    [Fact]
    public void Two_mates_are_ordered_by_one_draw()
    {
        var before = match.m_random._curState;
        var mates = Home.GetTeamMates(Home.m_members[0]);
        var draw = new Random(before).value;
        Assert.Equal(new Random(before).RandomInt(), match.m_random._curState);
        Assert.Equal(draw > Number.half ? Home.m_members[1] : Home.m_members[2], mates[0]);
    }

    [Fact]
    public void The_sides_are_kept_apart_while_a_possession_is_set_up()
    {
        Home.m_role = GameMatch.MatchRole.eDefense;
        match.m_awayTeam.m_role = GameMatch.MatchRole.eOffense;
        var ground = match.mCurScene.mGround;
        Home.m_members[0].position = new Vector3(0, 0, 2);
        Home.m_members[1].position = new Vector3(0, 0, 10);
        match.m_awayTeam.m_members[0].position = new Vector3(0, 0, 10);
        match.m_awayTeam.m_members[1].position = new Vector3(0, 0, 2);
        match.m_ruler.ConstrainMovementOnBegin(Number.zero);
        Assert.Equal(ground.v3PtCenter.y - ground.m3PointRadius + Number.half, Home.m_members[0].position.z);
        Assert.Equal(10, Home.m_members[1].position.z);
        Assert.Equal(ground.v3PtCenter.y - ground.m3PointRadius - Number.half, match.m_awayTeam.m_members[0].position.z);
        Assert.Equal(2, match.m_awayTeam.m_members[1].position.z);

        match.m_awayTeam.m_members[0].position = new Vector3(0, 0, 10);
        match.m_ruler.ConstrainMovementOnBegin(5);
        Assert.Equal(10, match.m_awayTeam.m_members[0].position.z);
    }

    [Fact]
    public void The_nearest_gets_the_rebound()
    {
        var ball = match.mCurScene.mBall!;
        ball.position = new Vector3(0, 0, 10);
        List<Player?> winners = [];
        var judge = match.reboundJudgment;
        judge.AddToReboundList(Home.m_members[0]);
        judge.OnGameUpdate(ball);
        judge.AddOnJudgedEvent(winners.Add);
        judge.OnGameUpdate(ball);
        for (var i = 0; i < 3; i++)
        {
            Home.m_members[i].position = new Vector3(0, 0, 8 + i % 2);
            judge.AddToReboundList(Home.m_members[i]);
        }
        var before = match.m_random._curState;
        judge.OnGameUpdate(ball);
        Assert.Equal([null, Home.m_members[1]], winners);
        Assert.Equal(before, match.m_random._curState);

        judge.AddToReboundList(Home.m_members[1]);
        judge.ForceReboundWinner(Home.m_members[0]);
        judge.AddToReboundList(Home.m_members[2]);
        judge.OnGameUpdate(ball);
        Assert.NotEqual(before, match.m_random._curState);
        Assert.NotEqual(Home.m_members[1], winners[2]);
    }
}
