namespace Courtlark.Client.Tests;

public sealed class ErrorDisplayTests : ClientTest
{
    readonly ErrorDisplay console;

    public ErrorDisplayTests()
    {
        BuildParamGetter.LogDisplay = true;
        console = new SceneObject("Console").Add<ErrorDisplay>();
    }

    [Fact]
    public void It_keeps_the_newest_lines_of_all_threads()
    {
        console.maxCount = 3;
        Log.Error("first");
        var thread = new Thread(() =>
        {
            for (var i = 0; i < 4; i++)
                Log.Warning("again");
        });
        thread.Start();
        thread.Join();
        Assert.Equal((4, 0), (console.logCount[(int)LogKind.Warning], console.logCount[(int)LogKind.Error]));
        ErrorDisplay.IsEnabled = false;
        Log.Warning("unheard");
        Assert.Equal(4, console.logCount[(int)LogKind.Warning]);
    }

    [Fact]
    public void A_second_one_goes_and_the_first_keeps_listening()
    {
        var second = new SceneObject("Console").Add<ErrorDisplay>();
        Step();
        Log.Warning("heard");
        Assert.Equal((true, 1), (second == null, console.logCount[(int)LogKind.Warning]));
    }

    [Fact]
    public void An_open_one_that_is_switched_off_gives_the_fingers_back()
    {
        var fingers = new SceneObject("Camera").Add<EventCamera>();
        Step();
        Tap(new Vector2(5, Device.Height / 2));
        Assert.False(fingers.Enabled);
        ErrorDisplay.IsEnabled = false;
        Assert.True(fingers.Enabled);
    }

    [Theory]
    [InlineData("", "a ping", true)]
    [InlineData("abc,def", "xdef", true)]
    [InlineData("abc,def", "x", false)]
    [InlineData("abc,~ping", "abc ping", false)]
    [InlineData("~ping,~", "abc", true)]
    public void Filters(string filters, string line, bool isShown)
    {
        console.m_filters.AddRange(filters.Split(','));
        Assert.Equal(isShown, console.Filter(line));
    }

    [Fact]
    public void The_history_comes_back_in_its_order()
    {
        for (var i = 0; i < 11; i++)
            console.AddScriptHistory($"line {i}");
        console.AddScriptHistory("line 5");
        console.WriteScriptHistory();
        string[] lines = [.. console.scriptHistory];
        console.ReadScriptHistory();
        Assert.Equal(lines, console.scriptHistory);
        Assert.Equal((10, "line 5", "line 1"), (lines.Length, lines[0], lines[^1]));
    }

    public override void Dispose()
    {
        BuildParamGetter.LogDisplay = false;
        base.Dispose();
    }
}
