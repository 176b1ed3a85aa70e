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
    public void It_is_resumed_after_a_restart_shows_every_door_and_pays_once()
    {
        SignIn();
        Await("NewComerGuide1(Clone)");
        Press(Key.Escape);
        AwaitStep(101);
        Tap("UIHall(Clone)/Doors/Practice");
        Tap("UIHall(Clone)/Play");
        Tap("GuideTip(Clone)/Button");
        AwaitStep(102);

        Restart();
        SignIn();
        AwaitStep(1);
        Press(Key.Return);
        foreach (var (step, key) in new[] { (101u, Key.Return), (102u, Key.Pad0), (103u, Key.Escape), (104u, Key.Space), (105u, Key.Return) })
        {
            AwaitStep(step);
            Press(key);
        }
        Await("GoodsAcquirePopup(Clone)");
        Press(Key.Return);
        Await("UIHall(Clone)");
        Choose("UIHall(Clone)/Doors/Practice");
        Await("UIPractice(Clone)");
        AssertNoErrors();

        GuideSystem.Instance.ReqEndGuide(1);
        StepUntil(() => Lines.Count(line => line.EndsWith("End guide 1")) == 2);
        Assert.Null(Scenes.Find("GoodsAcquirePopup(Clone)"));
        Restart();
        EnterHall();
        Assert.Equal((100u, false), (MainPlayer.Instance.GetGoodsCount(GlobalConst.GOLD_ID), ConditionValidator.Instance.ValidateGuideRunning("")));
    }
}
