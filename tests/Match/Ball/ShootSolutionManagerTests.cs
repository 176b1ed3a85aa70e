namespace Courtlark.Match.Tests;

public class ShootSolutionManagerTests
{
    static readonly Vector3 rim = new(0, new Number(3, 100), new Number(12, 800));

    static readonly Lazy<ShootSolutionManager> content = new(() =>
    {
        var manager = new ShootSolutionManager();
        manager.ReadShootSolution(Read("shootsolutionset"));
        for (var i = 0; i < ShootSolutionManager.SECTOR_FILE_COUNT; i++)
            manager.ReadShootSolutionSector(i, "", Read("shoot_" + i));
        manager.LoadShootSolutionSet(false);
        return manager;
    });

    static string Read(string name) => File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "Config", name + ".txt"));

    internal static IEnumerable<ShootSolution> Flights => content.Value.m_ShootSolutionSectors.SelectMany(sector => sector.success.Concat(sector.fail));

    static ShootSolutionManager Grid(params int[] missingSectors)
    {
        var manager = new ShootSolutionManager();
        manager.shootSolutionData.distanceList = [2, 4, 6, 8, 10];
        manager.shootSolutionData.angleList = [30, 60, 90, 120, 150];
        for (var i = 0; i < ShootSolutionManager.SECTOR_FILE_COUNT; i++)
            if (!missingSectors.Contains(i))
                manager.shootSolutionData.shootSolutionSectors[i] = new(i) { success = [new(i * 1000) { m_bSuccess = true }], fail = [new(i * 1000 + 1)] };
        manager.LoadShootSolutionSet(false);
        return manager;
    }

    [Theory]
    [InlineData(0, -2000, 2)] // on a bound of distance and of direction: the lower sector
    [InlineData(0, -2010, 8)]
    [InlineData(1302, -7386, 21)] // 7.5 m, 100 degrees
    [InlineData(1302, 7386, 21)]
    [InlineData(-12000, 0, 30)]
    public void A_place_belongs_to_the_sector_of_its_distance_and_direction(int x, int z, int sector)
    {
        Assert.Equal(sector, Grid().CalcSectorIdx(rim, rim + new Vector3(new Number(0, x), -1, new Number(0, z))));
    }

    [Fact]
    public void A_missing_sector_moves_no_other()
    {
        var manager = Grid(missingSectors: 2);
        var random = new Random(1);
        Assert.Equal(21000, Draw(manager, random, 1302, -7386)!.m_id);
        Assert.Null(Draw(manager, random, 0, -1000));

        static ShootSolution? Draw(ShootSolutionManager manager, Random random, int x, int z) =>
            manager.GetShootSolution(random, rim, rim + new Vector3(new Number(0, x), 0, new Number(0, z)), true, ShootSolution.Type.Shoot, true);
    }

    [Fact]
    public void Two_balls_on_the_same_flight_each_have_their_own_start()
    {
        var flight = Grid().GetShootSolution(5, true, 0)!;
        var match = TestMatch.Begin(TestMatch.Data(MatchType.MT_MASSBALL));
        List<UBasketball> balls = [match.mCurScene.CreateBall(false)!, match.mCurScene.CreateBall(false)!];
        foreach (var ball in balls) ball.m_shootSolution = flight;
        balls[0].m_shootSolution!.m_vStartPos = Vector3.one;
        Assert.Equal(Vector3.zero, balls[1].m_shootSolution!.m_vStartPos);
        Assert.Equal(Vector3.zero, flight.m_vStartPos);
    }

    [Fact]
    public void From_everywhere_the_content_has_flights_of_every_outcome()
    {
        var manager = content.Value;
        Assert.Equal(36, manager.m_ShootSolutionSectors.Count);
        Assert.Equal(6, manager.shootSolutionData.reBoundHRateBySector.Count);
        foreach (var sector in manager.m_ShootSolutionSectors)
            foreach (var type in new[] { ShootSolution.Type.Shoot, ShootSolution.Type.Layup })
            {
                Assert.Contains(sector.success, flight => flight.m_type == type && flight.m_bCleanShot);
                Assert.Contains(sector.success, flight => flight.m_type == type && !flight.m_bCleanShot);
                Assert.All(manager.shootSolutionData.reBoundHByType.Values, band =>
                    Assert.Contains(sector.fail, flight => flight.m_type == type && band.Contains(flight.m_fMaxHeight)));
            }
    }

    [Fact]
    public void No_ball_jumps_between_two_pieces_of_a_recorded_flight()
    {
        foreach (var flight in Flights)
        {
            Assert.Equal(flight.m_fTime, flight.m_ShootCurveList.Aggregate(Number.zero, (time, curve) => time + curve.GetfTime()));
            var last = flight.m_vInitPos;
            foreach (var curve in flight.m_ShootCurveList)
            {
                AssertNear(last, curve.GetPosition(Number.zero));
                last = curve.GetPosition(curve.GetfTime());
            }
            AssertNear(last, flight.m_vFinPos);

            void AssertNear(Vector3 a, Vector3 b) => Assert.True((a - b).magnitude < new Number(0, 20), $"flight {flight.m_id} jumps from {a} to {b}");
        }
    }

    [Fact]
    public void Balls_come_through_the_ring_from_above_and_only_when_made()
    {
        var radius = new Number(0, 236);
        foreach (var flight in Flights)
        {
            var simulator = new LoseBallSimulator();
            flight.m_vStartPos = flight.m_vInitPos;
            var down = 0;
            var up = 0;
            var before = flight.m_vInitPos;
            for (var time = Number.zero; time < flight.m_fTime + 1; time += Number.Raw(10))
            {
                if (!flight.GetPosition(time, out var now))
                    now = simulator.DoSimulate(flight.m_vFinPos, flight.m_vFinVel, Number.zero, time - flight.m_fTime).vecPos;
                if ((now - rim).xz.magnitude < radius)
                {
                    down += before.y >= rim.y && now.y < rim.y ? 1 : 0;
                    up += before.y < rim.y && now.y >= rim.y ? 1 : 0;
                }
                before = now;
            }
            Assert.Equal((flight.m_id, 0, flight.m_bSuccess ? 1 : 0), (flight.m_id, up, down));
        }
    }

    [Fact]
    public void Missed_balls_come_down_on_the_court()
    {
        foreach (var flight in Flights.Where(flight => !flight.m_bSuccess))
        {
            var landing = new LoseBallSimulator().DoSimulate(flight.m_vFinPos, flight.m_vFinVel, Number.zero, 2).events[0].fTime;
            var place = flight.m_vFinPos + flight.m_vFinVel * landing;
            Assert.True(Math.Abs(place.x) < 7 && place.z > 4 && place.z < new Number(13, 900), $"flight {flight.m_id} lands at {place}");
        }
    }
}
