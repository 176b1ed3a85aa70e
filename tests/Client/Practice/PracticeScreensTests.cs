using static Courtlark.Client.PractiseBehaviour.ObjectiveState;

namespace Courtlark.Client.Tests;

public sealed class PracticeScreensTests : ClientTest
{
    [Theory]
    [InlineData(75.2f, "01:16")]
    [InlineData(10, "00:10")]
    [InlineData(9.5f, "09:50")]
    [InlineData(9.05f, "09:00")]
    public void The_drill_clock_shows_hundredths_in_the_last_ten_seconds(float time, string text) => Assert.Equal(text, MatchView_Practise.FormatClock(time));

    [Fact]
    public void The_result_shows_one_mark_for_each_objective()
    {
        var window = Assets.Load<SceneObject>("Prefab/GUI/PractiseResult")!.Copy().Get<PractiseResult>()!;
        var pane = window.Object.Need("Window/Signals");
        window.states = [];
        Assert.False(pane.Active);
        window.states = [Completed, Failed, Undone];
        Assert.Equal(["practice_y", "practice_n", "practice_n"], pane.AllBelow<Sprite>().Select(mark => mark.Image));
    }
}
