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

        Restart();
        EnterHall();
        Assert.Null(Scenes.Find("NewComerGuide1(Clone)"));
    }
}
