/*
 * Checks an ellipse, a spline and a trail of points with numbers that can be worked out by hand.
 */
namespace Courtlark.Client.Tests;

public sealed class GeometryTests
{
    /// <summary>
    /// A point at x = 1.9 collides and one at 2 does not, so the edge itself counts as outside. A
    /// segment that lies wholly inside collides too.
    /// </summary>
    [Theory]
    [InlineData(-3, 0, 3, 0, true)]
    [InlineData(-3, 1, 3, 1, false)]
    [InlineData(2.5, 0, 3, 0, false)]
    [InlineData(0, 0, 0.5, 0, true)]
    [InlineData(2, 0, 2, 0, false)]
    [InlineData(1.9, 0, 1.9, 0, true)]
    public void A_segment_collides_with_the_inside_of_an_ellipse(float ax, float ay, float bx, float by, bool collides) =>
        Assert.Equal(collides, new Ellipse2D().CheckCollision(new(ax, ay), new(bx, by)));

    /// <summary>
    /// The values are those of a Catmull-Rom curve with doubled end points: at 0.5 it uses 0, 0, 1,
    /// 2 and gives (9 * 0 + 9 * 1 - 0 - 2) / 16 = 0.4375. Outside 0 to 2, t is clamped.
    /// </summary>
    [Theory]
    [InlineData(-1, 0)]
    [InlineData(0.5, 0.4375)]
    [InlineData(1, 1)]
    [InlineData(1.5, 1.5625)]
    [InlineData(9, 2)]
    public void A_spline_passes_through_its_points(float t, float x)
    {
        var spline = new Spline();
        spline.SetSplinePoints([default, Vector3.UnitX, Vector3.UnitX * 2]);
        Assert.Equal(new(x, 0, 0), spline.GetPoint(t));
    }

    [Fact]
    public void A_trail_keeps_its_newest_points()
    {
        var trail = new SplineDyn();
        trail.SetPointNumMax(3);
        for (var i = 1; i <= 4; i++)
            trail.PushFront(new(i));
        // Index 0 is the newest point. The fourth push drops the oldest, so index 3 stays at the
        // last point kept, while the history still counts 4.
        Assert.Equal([4, 3, 2, 2], Enumerable.Range(0, 4).Select(t => trail.GetPoint(t).X));
        Assert.Equal((3, 4), (trail.PointNum, trail.PointNumHistory));
    }
}
