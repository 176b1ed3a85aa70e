namespace Courtlark.Match.Tests;

public class MatchUtilsTests
{
    [Theory]
    [InlineData(1, 62, 1)]
    [InlineData(0, 62, 1)]
    [InlineData(2, 93, 2)]
    [InlineData(-1, 93, 3)]
    [InlineData(-1, 30, 0)]
    public void A_timer_fires_beyond_its_interval(int loopTime, int steps, int fired)
    {
        var times = 0;
        var timer = new MatchUtils.Timer(3, () => times++, loopTime);
        for (var step = 0; step < steps; step++)
            timer.Update(new(102));
        Assert.Equal(fired, times);

        var stopped = timer.stop;
        timer.Reset();
        Assert.Equal((stopped, (Number)3), (timer.stop, timer.Remaining()));
    }

    [Fact]
    public void Quadratics()
    {
        Assert.True(MatchUtils.CalcSolutionQuadraticFunc(out var x1, out var x2, 1, -3, 2));
        Assert.Equal((1, 2), (x1, x2));
        Assert.True(MatchUtils.CalcSolutionQuadraticFunc(out x1, out x2, -1, 3, -2));
        Assert.Equal((1, 2), (x1, x2));
        Assert.True(MatchUtils.CalcSolutionQuadraticFunc(out x1, out x2, 0, 2, -6));
        Assert.Equal((3, 3), (x1, x2));
        Assert.False(MatchUtils.CalcSolutionQuadraticFunc(out x1, out x2, 0, 0, 1));
        Assert.False(MatchUtils.CalcSolutionQuadraticFunc(out x1, out x2, 1, 0, 1));
    }

    [Fact]
    public void Directions_and_bounds()
    {
        MatchUtils.AngleToDir(-30, out var dir);
        Assert.Equal(1, dir);
        Assert.Equal([1, 1, 3], new Number[] { 3, 5, 10 }.Select(item => MatchUtils.SectorSearchIndex([2, 5, 9], item)));
        Assert.Equal((Number)5, MatchUtils.HorizonalDistance(new(3, 9, 4), Vector3.zero));
    }

    [Fact]
    public void Expected_and_actual_success()
    {
        var record = new PseudoRandom();
        foreach (var raw in new[] { 0, 1024, 512, 512 })
        {
            var rate = new Number(raw);
            if (record.AdjustRate(ref rate))
                record.SumValue(Number.half);
            Assert.Equal(raw, rate.raw);
        }
        Assert.Equal((Number.one, Number.one), (record.expectSum, record.valueSum));
    }
}
