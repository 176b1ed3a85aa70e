namespace Courtlark.Match.Tests;

public class PerMatchTests
{
    static readonly PerMatch<Number> factor = new(Number.one);
    static readonly PerMatch<List<int>> seen = new(() => []);

    static void Step(MatchValues match, int times)
    {
        match.Enter();
        for (var i = 0; i < times; i++)
        {
            factor.Value += 1;
            seen.Value.Add(i);
        }
    }

    static (Number, int) Read(MatchValues match)
    {
        match.Enter();
        return (factor, seen.Value.Count);
    }

    [Fact]
    public void Matches_that_take_turns_on_one_thread_do_not_mix()
    {
        MatchValues first = new(), second = new();
        for (var turn = 0; turn < 10; turn++)
        {
            Step(first, 1);
            Step(second, 2);
        }
        Assert.Equal((11, 10), Read(first));
        Assert.Equal((21, 20), Read(second));
        Assert.Equal((1, 0), Read(new()));
    }

    [Fact]
    public async Task Matches_on_two_threads_do_not_mix()
    {
        var counts = new[] { 20000, 30000 };
        var found = await Task.WhenAll(counts.Select(count => Task.Run(() =>
        {
            var match = new MatchValues();
            for (var i = 0; i < count; i++)
                Step(match, 1);
            return Read(match);
        })));
        Assert.Equal(counts.Select(count => ((Number)(count + 1), count)), found);
    }
}
