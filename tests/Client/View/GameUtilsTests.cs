/*
 * Pins the edge cases of small GameUtils helpers: a timer that is fed time by hand, the search for
 * an interval, numbers read from and written to text, and the direction of a point.
 */
using Timer4View = Courtlark.Client.GameUtils.Timer4View;

namespace Courtlark.Client.Tests;

public sealed class GameUtilsTests : ClientTest
{
    [Theory]
    [InlineData(1, 1)]
    [InlineData(0, 1)]
    [InlineData(-1, 3)]
    public void A_timer_fires_as_often_as_it_may(int loops, int expected)
    {
        var fired = 0;
        var timer = new Timer4View(1, () => fired++, loops);
        // Nine updates make 4.5 s, yet the endless timer of 1 s fires 3 times, not 4. That fits
        // one that must pass its interval and then starts from zero: at 1.5, 3 and 4.5 s.
        for (var i = 0; i < 9; i++)
            timer.Update(0.5f);
        Assert.Equal(expected, fired);
    }

    /// <summary>
    /// Four bounds make pieces 0 to 2. A bound belongs to the piece it opens, so 10 gives 1, and
    /// values outside are held to the first or last piece.
    /// </summary>
    [Theory]
    [InlineData(-5, 0)]
    [InlineData(0, 0)]
    [InlineData(10, 1)]
    [InlineData(25, 2)]
    [InlineData(30, 2)]
    [InlineData(99, 2)]
    public void The_piece_that_holds_a_value(int value, int piece) => Assert.Equal(piece, GameUtils.BinarySearchLess([0, 10, 20, 30], value));

    [Fact]
    public void Texts_become_numbers_and_back()
    {
        Assert.Equal("1.500,2.000", GameUtils.Vector22String(new(1.5f, 2), ','));
        Assert.Equal(new Vector3(1, 2, 3.5f), GameUtils.String2Vector3("1&2&3.5", '&'));
        // Too few parts yield zero, while an empty item in a list of integers throws.
        Assert.Equal(Vector3.Zero, GameUtils.String2Vector3("1&2", '&'));
        Assert.Empty(GameUtils.String2IntList("", ','));
        Assert.Throws<FormatException>(() => GameUtils.String2IntList("1,,2", ','));
        Assert.Equal(0, GameUtils.String2Float("1,5x"));
    }

    [Theory]
    [InlineData(0, 5, EDirection.eForward)]
    [InlineData(5, 0, EDirection.eRight)]
    [InlineData(-5, 1, EDirection.eLeft)]
    [InlineData(1, -5, EDirection.eBack)]
    public void Where_a_point_lies_for_somebody_who_looks_forward(float x, float z, EDirection expected) =>
        Assert.Equal(expected, GameUtils.GetDirection(new SceneObject(), new(x, 3, z)));
}
