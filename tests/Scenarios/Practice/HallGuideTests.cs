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
    public void Whoever_skips_the_course_gets_the_gift_without_the_tour()
    {
        SignIn();
        Await("NewComerGuide1(Clone)");
        Press(Key.Escape);
        Await("GoodsAcquirePopup(Clone)");
        Assert.Null(Scenes.Find("GuideTip(Clone)"));
        Assert.Equal("100", TextOf("UIHall(Clone)/Account/Gold"));
        Press(Key.Return);
        Await("UIHall(Clone)");
        AssertNoErrors();

        GuideSystem.Instance.ReqEndGuide(1);
        StepUntil(() => Lines.Count(line => line.EndsWith("End guide 1")) == 2);
        Assert.Null(Scenes.Find("GoodsAcquirePopup(Clone)"));
        Restart();
        EnterHall();
        Assert.Equal((100u, false), (MainPlayer.Instance.GetGoodsCount(GlobalConst.GOLD_ID), ConditionValidator.Instance.ValidateGuideRunning("")));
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
        Await("GoodsAcquirePopup(Clone)");
        Press(Key.Return);
        Await("UIHall(Clone)");
        AssertNoErrors();
    }

    [Fact]
    public void Whoever_goes_through_a_door_meanwhile_gets_the_gift_when_he_comes_back()
    {
        EndCourse();
        AwaitStep(101);
        Tap("UIHall(Clone)/Doors/Practice");
        Await("UIPractice(Clone)");
        Press(Key.Escape);
        Await("GoodsAcquirePopup(Clone)");
        AssertNoErrors();
    }

    void EndCourse()
    {
        SignIn();
        Await("NewComerGuide1(Clone)");
        RunLua("Platform.Send('CreateStepIn') jumpToUI('UIHall')");
    }
}
