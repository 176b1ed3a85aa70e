namespace Courtlark.Engine.Tests;

public sealed class PaceTests : IDisposable
{
    /// <param name="choice">Of the player; 0: none.</param>
    /// <param name="awaits">The driver waits for the display.</param>
    [Theory]
    [InlineData(0, 60, false, 60)]
    [InlineData(0, 144, false, 144)]
    [InlineData(30, 60, true, 30)]
    [InlineData(60, 120, true, 60)]
    [InlineData(60, 239.76f, true, 59.94f)]
    [InlineData(120, 60, false, 120)]
    public void The_pace_is_the_players_choice_or_the_displays(int choice, float display, bool awaits, float expected)
    {
        App.FramesPerSecond = choice;
        Assert.Equal(expected, 1 / App.ShortestFrame(awaits, display), 0.01f);
    }

    /// <summary>At 60 frames a second, some would stand for two refreshes and some for three.</summary>
    [Theory]
    [InlineData(143.9f, 71.95f)]
    [InlineData(165, 82.5f)]
    public void Each_picture_stands_for_as_many_refreshes_as_the_next(float display, float expected)
    {
        App.FramesPerSecond = 60;
        Assert.Equal(expected, 1 / App.ShortestFrame(true, display), 0.01f);
    }

    /// <summary>A second clock at the display's own rate would make it miss a frame now and then.</summary>
    [Theory]
    [InlineData(0, 60)]
    [InlineData(60, 59.94f)]
    [InlineData(60, 75)]
    [InlineData(60, 100)]
    [InlineData(120, 60)]
    public void A_display_that_sets_the_pace_is_only_held_by_a_looser_limit(int choice, float display)
    {
        App.FramesPerSecond = choice;
        Assert.InRange(1 / App.ShortestFrame(true, display), display * 1.02f, display * 1.1f);
    }

    public void Dispose() => App.FramesPerSecond = 0;
}
