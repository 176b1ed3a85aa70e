namespace Courtlark.Match.Tests;

public class PlayGroundTests
{
    static PlayGround Court()
    {
        var ground = new PlayGround
        {
            mHalfSize = new Vector2(new Number(7, 500), 11),
            mBasketPos = new Vector3(0, 0, new Number(9, 400)),
            v3PtCenter = new Vector2(0, new Number(9, 400)),
            m3PointRadius = new Number(6, 750),
            m3PointBaseLine = new Number(6, 600),
            mSpecialHalfSize = new Vector3(new Number(1, 200), new Number(1, 500), new Number(1, 600)),
            mCornerPos1 = new Vector2(3, new Number(8, 400)),
            mCornerPos2 = new Vector2(3, 5),
        };
        ground.Build();
        return ground;
    }

    [Theory]
    [InlineData(0, 9400, 6750)] // the arc's centre
    [InlineData(0, 2650, 0)] // top of the arc
    [InlineData(6600, 10500, 0)] // on the corner line
    [InlineData(-7000, 9400, -400)]
    public void The_three_point_line_is_an_arc_with_straight_ends(int x, int z, int distance)
    {
        var ground = Court();
        var point = new Vector2(new Number(0, x), new Number(0, z));
        Assert.True(Math.Abs(ground.GetDistTo3PTLine(point) - new Number(0, distance)) <= Number.Raw(2));
        if (distance == 0)
            Assert.False(ground.In3PointRange(point));
    }

    [Theory]
    [InlineData(1550, 10900, true)]
    [InlineData(1550, 8200, false)] // narrower at its inner edge
    [InlineData(1150, 8200, true)]
    [InlineData(0, 7900, false)]
    public void The_area_under_the_basket_is_a_trapezium(int x, int z, bool inside) =>
        Assert.Equal(inside, Court().InSpecialArea(new Vector2(new Number(0, x), new Number(0, z))));

    [Fact]
    public void Only_the_default_zone_is_forced()
    {
        var ground = Court();
        ground.mZoneConstrain[0].enabled = false;
        ground.AddZoneConstrain(new Corner());

        var forced = new Vector3(20, 5, -3);
        ground.BoundInZone(ref forced, true);
        Assert.Equal(new Vector3(new Number(7, 500), 5, 0), forced);

        var free = new Vector3(20, 5, -3);
        ground.BoundInZone(ref free, false);
        Assert.Equal(Vector3.one, free);
    }

    sealed class Corner : ZoneConstrain
    {
        public string name => "Corner";
        public bool enabled { get; set; } = true;
        public void Constraint(ref Vector3 position) => position = Vector3.one;
    }
}
