using CurveType = Courtlark.Match.ShootSolution.CurveType;

namespace Courtlark.Match.Tests;

public class ShootSolutionTests
{
    static readonly Number SECOND = 1;

    /// <summary>A second along x, a second around the rim, a second straight up.</summary>
    static ShootSolution Flight(bool made = false, bool bounceIn = false) => new(7)
    {
        m_fTime = 3,
        m_bSuccess = made,
        m_BounceIn = bounceIn,
        m_vInitPos = Vector3.zero,
        m_vFinVel = new Vector3(0, -1, 0),
        m_ShootCurveList =
        [
            new ShootSolution.SShootCurve { fTime = SECOND, fX_b = 4 },
            new ShootSolution.CircleCurve { fTime = SECOND, startPos = new Vector3(4, 0, 0), center = new Vector3(3, 0, 0), radius = 1, Vec = 1, dir = 1, isVecReduce = true },
            new ShootSolution.SShootCurve { fTime = SECOND, fX_c = 4, fY_b = 2 },
        ],
    };

    [Fact]
    public void The_real_release_point_fades_into_the_recorded_flight()
    {
        var flight = Flight();
        flight.m_vStartPos = new Vector3(0, 2, 0);

        Assert.Equal((0, 2), At(0));
        Assert.Equal((2, 1), At(new Number(0, 500)));
        Assert.Equal((4, 0), At(1));
        Assert.False(flight.GetPosition(3 + Number.epsilon, out _));

        (Number, Number) At(Number time)
        {
            Assert.True(flight.GetPosition(time, out var pos));
            return (pos.x, pos.y);
        }
    }

    [Theory]
    [InlineData(100, 200, 0, BallEvent.eNone)]
    [InlineData(900, 1100, 0, BallEvent.eCollRim)]
    [InlineData(900, 1100, 1, BallEvent.eNone)]
    [InlineData(1200, 1300, 0, BallEvent.eCirlceRim)]
    [InlineData(900, 2100, 1, BallEvent.eCollRim)]
    [InlineData(900, 2100, 2, BallEvent.eNone)]
    [InlineData(2900, 3100, 0, BallEvent.eCollRim)]
    [InlineData(3001, 3100, 0, BallEvent.eNone)]
    public void A_miss_tells_each_touch_of_the_rim(int from, int to, int number, BallEvent expected)
    {
        var told = Flight().GetEvent(out var ballEvent, out _, out var type, null, null, new Number(0, from), new Number(0, to), number);
        Assert.Equal((expected != BallEvent.eNone, expected), (told, ballEvent));
        Assert.Equal(expected == BallEvent.eCirlceRim ? CurveType.Circle : CurveType.none, type);
    }

    [Theory]
    [InlineData(false, BallEvent.eGoal)]
    [InlineData(true, BallEvent.eRimGoal)]
    public void A_goal_comes_before_every_touch_of_its_window(bool bounceIn, BallEvent expected)
    {
        Assert.True(Flight(true, bounceIn).GetEvent(out var ballEvent, out _, out _, null, null, new Number(0, 900), 3, 0));
        Assert.Equal(expected, ballEvent);
    }

    [Fact]
    public void A_flight_longer_than_its_pieces_ends_without_an_event()
    {
        var flight = Flight();
        flight.m_fTime = 5;
        Assert.False(flight.GetPosition(4, out _));
        Assert.False(flight.GetEvent(out _, out _, out _, null, null, 4, new Number(4, 100), 0));
    }
}
