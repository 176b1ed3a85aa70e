/*
 * Checks small independent components, each on a root object made anew for the test. Time is
 * advanced by Step, and where positions are compared exactly the step is a power of two, such as
 * 0.125 or 0.0625, so that the sums carry no rounding error.
 */
namespace Courtlark.Client.Tests;

public sealed class SmallBehaviourTests : ClientTest
{
    const string BALL = "Gallery/Widgets/Parts/Ball";

    readonly SceneObject root = new("Root");

    [Fact]
    public void A_curve_follows_its_points_and_a_flight_speeds_up_along_it()
    {
        // The two middle points are offsets from the ends. With both at zero the curve is 3t² -
        // 2t³ along X, which at 0.25 is 0.1875 - 0.03125 = 0.15625.
        var curve = new Bezier(default, default, default, Vector3.UnitX);
        Assert.Equal(0.15625f, curve.GetPointAtTime(0.25f).X);
        curve.p1 = Vector3.UnitY;
        // The first offset weighs 3(1 - t)²t, at 0.5 that is 3 * 0.25 * 0.5 = 0.375.
        Assert.Equal(0.375f, curve.GetPointAtTime(0.5f).Y);

        var (flyer, arrivals) = (root.Add<BezierAnimator>(), 0);
        (flyer.duration, flyer.eachFinishAct) = (1, () => arrivals++);
        Step(seconds: 0.125f);
        flyer.PlayAni(Vector3.UnitX);
        Step(3, 0.125f);
        // This is the curve's place for 0.25, as computed above, although three steps of 0.125
        // have passed: time is not handed to the curve unchanged.
        Assert.Equal(0.15625f, root.Position.X);
        Step(4, 0.125f);
        Assert.Equal((1f, 1, false), (root.Position.X, arrivals, root.Active));
    }

    [Fact]
    public void A_thrown_copy_rises_and_lands_and_then_the_receiver_pulses()
    {
        var receiver = root.Add<ParabolaAnimation>();
        (receiver.TweenMax, receiver.TweenMin) = (new(2), new(0.5f));
        receiver.StartAtPosition(default, Vector3.UnitX, BALL);
        var ball = root.Children.Single();
        // Four steps make 0.25 seconds, half of the flight, so the ball is midway along X and high
        // above the line; four more bring it down on the target.
        Step(4, 0.0625f);
        Assert.Equal(new(0.5f, 0.9375f, 0), ball.Position);
        Step(4, 0.0625f);
        Assert.Equal(Vector3.UnitX, ball.Position);
        // The scale is gathered over several frames because the pulse passes through its minimum
        // of 0.5 and must end at 1, with the ball gone and the component disabled.
        HashSet<float> scales = [];
        for (var i = 0; i < 6; i++, Step())
            scales.Add(root.Scale.X);
        Assert.Contains(0.5f, scales);
        Assert.Equal((0, false, Vector3.One), (root.Children.Count, receiver.Enabled, root.Scale));
    }

    [Fact]
    public void A_placeholder_hands_its_box_and_its_activity_to_the_copy()
    {
        var place = new SceneObject("Slot", root) { Active = false, LocalPosition = new(10, 20, 0) };
        var box = place.Add<Widget>();
        (box.Width, box.Height, box.Depth, box.Pivot) = (200, 60, 7, Pivot.Left);
        place.Add<WidgetPlaceholder>().template = Assets.Load<SceneObject>(BALL);
        var copy = WidgetPlaceholder.Replace(place)!;
        Step();
        Assert.Same(copy, Assert.Single(root.Children));
        // The pivot is the middle of the left edge, so a box of 200 by 60 at (10, 20) reaches from
        // x 10 and from y 20 - 30 = -10.
        Assert.Equal(("Slot", false, 7, new Rect(10, -10, 200, 60)), (copy.Name, copy.Active, copy.Need<Widget>().Depth, copy.Need<Widget>().BoundsIn(root)));
        // An object without a placeholder is handed back as it is.
        Assert.Same(copy, SceneObjectPlaceholder.Replace(copy));
    }

    [Fact]
    public void Page_dots_are_rebuilt_only_for_another_total()
    {
        root.Add<Grid>();
        var dots = root.Add<UIDragPageNum>();
        dots.goDuplicate = new SceneObject("Dot", root).Add<Sprite>().Object;
        string Show(int page, int total)
        {
            dots.SetPage(page, total);
            // The fifth letter of the image name tells the dots apart: W marks the current page,
            // counted from 0, and G the others.
            return string.Concat(root.AllBelow<Sprite>().Select(dot => dot.Image[4]));
        }
        Assert.Equal("GGWGG", Show(2, 5));
        var last = root.Children[^1];
        Assert.Equal("GGGWG", Show(3, 5));
        // The same object after a change of page shows that the dots were only repainted.
        Assert.Same(last, root.Children[^1]);
        Assert.Equal("WGG", Show(0, 3));
    }

    /// <summary>
    /// Ten touches make nine moves. To the right, 450 in all gives one report and 675 gives three;
    /// to the left, 450 gives five, so the two directions are not counted alike.
    /// </summary>
    [Theory]
    [InlineData(50, "R")]
    [InlineData(75, "RRR")]
    [InlineData(-50, "LLLLL")]
    public void Swipes_are_reported_by_their_length(int way, string expected)
    {
        var (detector, told) = (root.Add<SliderDectector>(), "");
        (detector.leftDlg, detector.rightDlg) = (() => told += "L", () => told += "R");
        for (var i = 0; i < 10; i++, Step())
            Input.Send(new Touch(0, new(500 + i * way, 100), i == 0 ? TouchPhase.Began : TouchPhase.Moved));
        Assert.Equal(expected, told);
    }

    [Fact]
    public void A_click_on_the_cross_closes_the_popup()
    {
        var box = new SceneObject("Box", root);
        var (cross, closed) = (new SceneObject("ButtonClose", box), 0);
        box.Add<UICloseOnClick>().closeCallBack = () => closed++;
        // The cross has no Button of its own; the component provides it, and the step lets that
        // happen before the click.
        Step();
        cross.Need<Button>().Clicked!();
        // A destroyed scene object compares equal to null even though the field still holds its
        // reference. The click takes away root, the parent of the box, too.
        Assert.True(root == null && closed == 1);
    }

    [Fact]
    public void An_animator_that_has_finished_rests_until_it_is_shown_again()
    {
        var animator = root.Add<StateAnimator>();
        root.Add<AnimatorAutoDisable>().OnFinish();
        Step();
        Assert.False(animator.Enabled);
        root.Active = false;
        root.Active = true;
        Assert.True(animator.Enabled);
    }
}
