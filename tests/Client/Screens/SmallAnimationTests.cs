/*
 * Checks two label animations frame by frame: TweenNumber, which moves a number towards its
 * target, and LabelFlashAnimation, which scales and colours a label. The number tests start from
 * MakeCounter, and the finish callbacks are counted to show that an end is reported once.
 */
namespace Courtlark.Client.Tests;

public sealed class SmallAnimationTests : ClientTest
{
    /// <summary>
    /// The prefix is set before the first step, so that the counter can read a start value from a
    /// text such as x5.
    /// </summary>
    static (TweenNumber Counter, Label Label) MakeCounter(string text)
    {
        var label = new SceneObject("number").Add<Label>();
        label.Text = text;
        var counter = label.Object.Add<TweenNumber>();
        counter.prefix = "x";
        Step();
        return (counter, label);
    }

    [Fact]
    public void A_number_counts_up_quickly_and_then_slower()
    {
        var (counter, label) = MakeCounter("x0");
        var ends = 0;
        counter.onFinish.Add(() => ends++);
        counter.targetValue = 100;
        List<string> shown = [];
        // The limit of 100 frames ends the loop if the counter never finishes.
        while (ends == 0 && shown.Count < 100)
        {
            Step();
            shown.Add(label.Text);
        }
        // The gains shrink: 11, 9, 9, 8. Distinct drops frames in which the text did not change.
        Assert.Equal(["x11", "x20", "x29", "x37"], shown.Distinct().Take(4));
        Assert.Equal("x100", label.Text);
        Step(10);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void It_starts_where_the_label_stands_and_never_counts_down()
    {
        var (counter, label) = MakeCounter("x5");
        counter.mode = TweenNumber.Mode.Linear;
        counter.targetValue = 6;
        Step();
        Assert.Equal("x5", label.Text);
        Step();
        Assert.Equal("x6", label.Text);
        // A target below the shown 6 must be reached within two frames.
        counter.targetValue = 2;
        Step(2);
        Assert.Equal("x2", label.Text);
    }

    [Fact]
    public void A_label_flashes_once_for_each_change()
    {
        var label = new SceneObject("score").Add<Label>();
        var flash = label.Object.Add<LabelFlashAnimation>();
        Step();
        var (first, second) = (0, 0);
        // No change has been set yet, so this call must do nothing: first is still 0 at the end.
        flash.Play(Color.Bytes(255, 0, 0), () => first++);
        Step(30);
        flash.SetChanged(true);
        flash.Play(Color.Bytes(255, 0, 0), () => first++);
        Step(11);
        Assert.True(label.Object.Scale.X > 2.5f);
        // Playing again in the middle of a flash replaces it. Only the second callback runs, and
        // scale and colour return to normal.
        flash.Play(Color.Bytes(0, 255, 0), () => second++);
        Step(30);
        Assert.Equal((0, 1, 1f, Color.White), (first, second, label.Object.Scale.X, label.Color));
    }
}
