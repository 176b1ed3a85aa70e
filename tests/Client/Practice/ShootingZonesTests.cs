namespace Courtlark.Client.Tests;

public sealed class ShootingZonesTests
{
    static readonly ShootingZones zones = new(IM.Number.zero);

    static IM.Vector3 At(float x, float z) => new(new IM.Number((int)(x * 1024)), 0, new IM.Number((int)(z * 1024)));

    [Fact]
    public void Every_ball_of_a_zone_lies_in_that_zone()
    {
        for (var zone = 1; zone <= ShootingZones.ZONE_COUNT; zone++)
            foreach (var count in (int[])[1, 3])
                Assert.Equal(Enumerable.Repeat(zone, count), zones.BallPositions(zone, count).Select(zones.DetectZone));
    }

    [Theory]
    [InlineData(0, 10, 0)]
    [InlineData(0, 8, 23)]
    [InlineData(0, 5, 8)]
    [InlineData(0, 3, 0)]
    [InlineData(3, 13.5f, 0)]
    [InlineData(5, 13.5f, 30)]
    [InlineData(-7, 13.5f, 1)]
    public void Zones_are_rings_in_the_middle_and_strips_at_the_sides(float x, float z, int zone) => Assert.Equal(zone, zones.DetectZone(At(x, z)));

    [Theory]
    [InlineData(23, 0, 8, 0, 8)]
    [InlineData(23, 0, 11, 0, 8.95f)]
    [InlineData(23, 0, 5, 0, 6.4f)]
    [InlineData(23, 3, 8.8f, 0.63f, 8.03f)]
    [InlineData(23, -3, 8.8f, -0.63f, 8.03f)]
    [InlineData(30, 3, 13.7f, 3.7f, 13.63f)]
    [InlineData(30, 7, 13.3f, 6, 13.4f)]
    public void A_player_who_leaves_his_zone_is_put_on_its_edge(int zone, float x, float z, float expectedX, float expectedZ)
    {
        var kept = zones.Confine(At(x, z), zone);
        Assert.Equal(expectedX, (float)kept.x, 0.06f);
        Assert.Equal(expectedZ, (float)kept.z, 0.06f);
    }
}
