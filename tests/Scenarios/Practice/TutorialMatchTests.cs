using static Courtlark.Client.GameMatch_Guide1ON1;

namespace Courtlark.Client.Tests;

public sealed class TutorialMatchTests : CourseTest
{
    static GameMatch_Guide1ON1 Tutorial => (GameMatch_Guide1ON1)Match;

    void BeginTutorial()
    {
        EnterHall();
        Client.CreateLocalGame(MatchType.MT_GAMEGUIDE1ON1, LeagueType.LT_PRACTISE, [MainPlayer.Instance.RoleList[0].ID]);
        AwaitCourt();
    }

    IEnumerable<Key> FollowLesson() => Scenes.Find("UIPlayPlot(Clone)") != null ? pupil.Tap(Key.Space) : Tutorial.mGuideStep switch
    {
        JUMP => Client.pause ? pupil.Tap(Key.J) : Pupil.RunTo(BallPlace),
        FIRST_SHOT or SECOND_SHOT => pupil.Shoot(),
        DEFEND => pupil.Tap(Key.L),
        MISSED_SHOT => Pupil.RunTo(BallPlace),
        CHECK_BALL => Pupil.RunTo("SpotTop"),
        _ => [],
    };

    [Fact]
    public void The_lesson_runs_through_its_steps_by_keys_and_ends_with_the_result()
    {
        BeginTutorial();
        List<uint> steps = [];
        Tutorial.onStepForward += steps.Add;

        PlayUntil(() => Match.over, FollowLesson);
        StepUntil(() => MatchMsgCenter.exitGameResp != null);
        PlayUntil(() => Scenes.Find("UIChallengeResult(Clone)") != null, FollowLesson);

        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11], steps);
        Assert.Equal(0, Match.m_awayScore);
        Assert.Empty(Errors);
    }
}
