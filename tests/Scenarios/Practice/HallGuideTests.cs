using Courtlark.Services;

namespace Courtlark.Client.Tests;

/// <summary>The shipped guide, for a new account.</summary>
public sealed class HallGuideTests : KeyboardTest
{
    protected override ServiceOptions Configure(ServiceOptions options) => options with { SkipsTutorial = false };

    void AwaitStep(uint id)
    {
        StepUntil(() => GuideSystem.Instance.curStep?.ID == id && !UIManager.Instance!.IsReconnecting && Scenes.First<UILoading>() == null);
        Step(15);
    }

    [Fact]
    public void Whoever_skips_the_course_is_in_the_hall_without_the_tour()
    {
        SignIn();
        Await("NewComerGuide1(Clone)");
        Press(Key.Escape);
        Step(15);
        Press(Key.Return);
        AwaitEndOfTour();
        Assert.Null(Scenes.Find("GuideTip(Clone)"));
        Assert.Equal("0", TextOf("UIHall(Clone)/Account/Gold"));
        AssertNoErrors();

        Restart();
        EnterHall();
        Assert.False(ConditionValidator.Instance.ValidateGuideRunning(""));
    }

    [Theory]
    [InlineData(Key.Return, Key.Return)]
    [InlineData(Key.Escape)]
    public void After_the_course_the_tour_shows_the_doors_and_can_be_left_at_once(params Key[] keys)
    {
        EndCourse();
        AwaitStep(101);
        foreach (var key in keys)
        {
            Press(key);
            Step(15);
        }
        AwaitEndOfTour();
        AssertNoErrors();
    }

    [Fact]
    public void The_button_that_the_tour_ends_with_starts_a_game_at_the_first_click()
    {
        EndCourse();
        AwaitStep(101);
        Press(Key.Return);
        AwaitStep(105);
        Tap("UIHall(Clone)/Play");
        StepUntil(() => GameSystem.Instance.mClient!.mCurMatch != null && MainPlayer.Instance.IsGuideCompleted(1));
        AssertNoErrors();
    }

    [Fact]
    public void Whoever_goes_through_a_door_meanwhile_has_seen_the_tour()
    {
        EndCourse();
        AwaitStep(101);
        Tap("UIHall(Clone)/Doors/Practice");
        Await("UIPractice(Clone)");
        Press(Key.Escape);
        AwaitEndOfTour();
        AssertNoErrors();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_invitation_is_answered_first_and_then_the_tour_goes_on(bool comesBeforeTheTour)
    {
        EndCourse();
        if (comesBeforeTheTour)
            StepUntil(() => Scenes.Find("UIHall(Clone)") != null);
        else
            AwaitStep(101);
        CommonFunction.ShowInviteMsg("2", "", "Ada", "invites you", null, null, _ => { }, null, null);
        Step(60);
        Assert.Equal("PopupMessage3", FocusFrame.Topmost!.Object.Parent!.Name);
        Press(Key.Escape);
        AwaitStep(101);
        Press(Key.Return);
        AwaitStep(105);
        Press(Key.Return);
        AwaitEndOfTour();
        AssertNoErrors();
    }

    void AwaitEndOfTour()
    {
        StepUntil(() => MainPlayer.Instance.IsGuideCompleted(1));
        Await("UIHall(Clone)");
    }

    void EndCourse()
    {
        SignIn();
        Await("NewComerGuide1(Clone)");
        RunLua("Platform.Send('CreateStepIn') jumpToUI('UIHall')");
    }
}
