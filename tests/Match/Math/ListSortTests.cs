using CsCheck;

namespace Courtlark.Match.Tests;

public class ListSortTests
{
    [Fact]
    public void Sorts_lists_of_every_length() =>
        Gen.Int[0, 50].List[0, 400].Sample(list =>
        {
            var expected = list.Order().ToList();
            ListSort.Sort(list, (a, b) => a.CompareTo(b));
            return list.SequenceEqual(expected);
        });

    [Fact]
    public void Sorts_patterns_that_are_bad_for_quicksort()
    {
        foreach (var length in new[] { 17, 1000, 5000 })
        {
            foreach (Func<int, int> pattern in new Func<int, int>[] { i => i, i => -i, i => 7, i => i % 2 * i, i => System.Math.Min(i, length - i) })
            {
                var list = Enumerable.Range(0, length).Select(pattern).ToList();
                var expected = list.Order().ToList();
                ListSort.Sort(list, (a, b) => a.CompareTo(b));
                Assert.Equal(expected, list);
            }
        }
    }

    [Theory]
    [InlineData("b1 a1", "a1 b1")]
    [InlineData("a1 a2", "a1 a2")]
    [InlineData("b1 b2 a1", "a1 b2 b1")]
    [InlineData("b1 b2 b3 a1", "a1 b1 b2 b3")]
    [InlineData("c1 b1 a1 c2 b2 a2 c3 b3 a3", "a1 a2 a3 b1 b2 b3 c1 c2 c3")]
    public void Equal_entries(string before, string after)
    {
        var list = before.Split(' ').ToList();
        ListSort.Sort(list, (a, b) => a[0].CompareTo(b[0]));
        Assert.Equal(after, string.Join(' ', list));
    }

    [Fact]
    public void Three_entries_are_compared_in_a_fixed_order()
    {
        var asked = new List<string>();
        ListSort.Sort(["a", "b", "c"], (a, b) =>
        {
            asked.Add(a + b);
            return 0;
        });
        Assert.Equal(["ab", "ac", "bc"], asked);
    }
}
