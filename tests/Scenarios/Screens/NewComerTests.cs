using Courtlark.Services;

namespace Courtlark.Client.Tests;

public sealed class NewComerTests : KeyboardTest
{
    protected override ServiceOptions Configure(ServiceOptions options) => options with { SkipsTutorial = false };

    [Fact]
    public void Whoever_skips_the_course_is_not_asked_again()
    {
        SignIn();
        Await("NewComerGuide1(Clone)");
        Press(Key.Escape);
        Await("PopupMessage1");
        Press(Key.Return);
        StepUntil(() => MainPlayer.Instance.CreateStep == 2);
        AwaitHall();
        StepUntil(() => MainPlayer.Instance.IsGuideCompleted(1));

        // Somebody invited from the welcome screen has seen the hall before he skips the course.
        RunLua("jumpToUI('UIHall', 0, { skipsTour = true })");
        Step(5);
        Assert.DoesNotContain(Lines, line => line.Contains("completed guide"));

        Restart();
        EnterHall();
        Assert.Null(Scenes.Find("NewComerGuide1(Clone)"));
    }

    [Fact]
    public void When_no_course_begins_it_can_still_be_skipped()
    {
        SignIn();
        Await("NewComerGuide1(Clone)");
        GameSystem.Instance.PractiseConfig.configs.Clear();
        Press(Key.Return);
        Press(Key.Escape);
        Assert.Null(Scenes.Find("PopupMessage1"));
        StepUntil(() => Scenes.Find("NewComerGuide1(Clone)/Cover") == null);
        Press(Key.Escape);
        Await("PopupMessage1");
        Assert.Equal(CommonFunction.GetConstString("STR_COURSE_SKIP_QUESTION"), TextOf("PopupMessage1/Window/Message"));
    }
}
