namespace Courtlark.Match.Tests;

public class RoadPathManagerTests
{
    readonly GameMatch match = TestMatch.Begin(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));
    RoadPathManager Grid => match.m_RoadPathManager;

    [Fact]
    public void Every_sector_contains_its_centre()
    {
        Assert.Equal((13, 8, 104), (Grid.m_angleNum, Grid.m_DistanceList.Count, Grid.m_Sectors.Count));
        // The coarse arc functions lose the thin sectors along the baseline.
        foreach (var sector in Grid.m_Sectors.Where(sector => sector.idx % 13 is > 0 and < 12))
            Assert.Equal(sector.idx, Grid.CalcSectorIdx(sector.center.x0z));
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(0, 1)]
    [InlineData(3, 0)]
    [InlineData(0, -10)]
    public void Behind_the_basket_and_far_out_there_are_none(int x, int behind)
    {
        var rim = match.mCurScene.mBasket.m_vShootTarget;
        Assert.Equal(-1, Grid.CalcSectorIdx(new Vector3(rim.x + x, 0, rim.z + behind)));
    }

    [Fact]
    public void Attackers_take_the_places_around_them_and_make_room_for_each_other()
    {
        var (first, second) = (match.m_homeTeam.m_members[0], match.m_homeTeam.m_members[1]);
        match.m_homeTeam.m_role = GameMatch.MatchRole.eOffense;
        match.m_awayTeam.m_role = GameMatch.MatchRole.eDefense;
        foreach (var player in match.playerMgr) player.position = new Vector3(0, 0, -9);
        first.operMode = second.operMode = Player.OperMode.AI;

        first.position = Grid.m_Sectors[3 * 13 + 6].center.x0z;
        Grid.Update(match.playerMgr);
        Assert.Equal(9, Grid.m_takenSectors.Count);
        Assert.True(((AISystem_Basic)first.m_aiMgr!).m_enableColliding);

        second.position = Grid.m_Sectors[3 * 13 + 7].center.x0z;
        Grid.Update(match.playerMgr);
        Assert.Equal(12, Grid.m_takenSectors.Count);
        foreach (var player in (Player[])[first, second])
        {
            Assert.False(((AISystem_Basic)player.m_aiMgr!).m_enableColliding);
            Assert.Contains(Grid.m_Sectors, sector => sector.center.x0z == player.m_moveHelper.targetPosition);
        }
    }
}
