using Courtlark.Game;
using Courtlark.Services;

namespace Courtlark.Client.Tests;

public sealed class GuidedCourseTests : CourseTest
{
    protected override ServiceOptions Configure(ServiceOptions options) => options with { SkipsTutorial = false };

    void AwaitWelcome()
    {
        SignIn();
        StepUntil(() => Scenes.Find("NewComerGuide1(Clone)") != null && !UIManager.Instance!.IsReconnecting);
        GameSystem.Instance.matchRelatedRandom = new(9);
        Step(20);
    }

    void BeginCourse()
    {
        AwaitWelcome();
        AutoSignIn.Press(Scenes.Find("NewComerGuide1(Clone)")!.Need("Next"));
        AwaitCourt();
    }

    void AssertNotAskedAgain()
    {
        AwaitHall();
        StepUntil(() => MainPlayer.Instance.CreateStep == 2);
        AssertRestored();
        Assert.Empty(Errors);
        Restart();
        EnterHall();
    }

    [Fact]
    public void A_new_guest_does_every_lesson_by_keys_meets_his_team_and_reaches_the_hall()
    {
        BeginCourse();
        PlayUntil(() => Match.over, FollowCoach);
        StepUntil(() => Scenes.Find("RoleAcquirePopupNew(Clone)") != null);
        PlayUntil(() => Client.mCurMatch == null, FollowCoach);

        Assert.Equal(9, Lines.Count(line => line.Contains("End objective")));
        AssertNotAskedAgain();
    }
}
