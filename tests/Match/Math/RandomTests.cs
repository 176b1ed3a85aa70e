namespace Courtlark.Match.Tests;

public class RandomTests
{
    [Theory]
    [InlineData(1, new long[] { 48271, 182605794, 1291394886 })]
    [InlineData(0, new long[] { 2147483647, 2147483647 })]
    [InlineData(int.MinValue, new long[] { 2147435376 })]
    public void Draws(int seed, long[] draws)
    {
        var random = new Random(seed);
        Assert.All(draws, draw => Assert.Equal(draw, random.RandomInt()));
    }

    [Fact]
    public void Ranges()
    {
        var random = new Random(-1);
        Assert.Equal((2147483646, 2147483646), (random._curState, random.seed));
        Assert.Equal((5, 7), (random.Range(5, 5), random.Range(7, 5)));
        Assert.Equal(2147483646, random._curState);
        Assert.Equal(0, random.Range(0, 1));
        Assert.NotEqual(2147483646, random._curState);

        for (var i = 0; i < 1000; i++)
        {
            var drawn = random.Range(0, 10);
            Assert.Equal(drawn, random.PeekInt(0, 10));
            Assert.Equal(drawn, Random.ConvertState(random._curState, 0, 10));
            Assert.InRange(random.value.raw, 0, 1023);
            Assert.Equal(random._curState % 1024, new Number(random.PeekInt(0, 1024)).raw);
        }
        Assert.Equal(Number.zero, random.Range(Number.zero, Number.epsilon));
        Assert.Equal(random.precValue.raw, random._curState % (1 << 20));
    }

    [Fact]
    public void Every_draw_is_traced()
    {
        var random = new Random(1) { tracer = new MatchTracer(true) };
        random.Range(0, 1);
        random.Range(3, 3);
        random.PeekInt(0, 10);
        Assert.Equal(182605794, random.Range(0L, long.MaxValue));
        random.tracer.Assemble();
        Assert.Equal([48271, 182605794], random.tracer.traceData.trace_data.Select(entry => Assert.Single(entry.values)));
    }
}
