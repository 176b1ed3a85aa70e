namespace Courtlark.Client.Tests;

public sealed class RuleCourseTests : CourseTest
{
    [Fact]
    public void Played_to_its_end_it_keeps_score_and_is_passed_at_the_services()
    {
        EnterHall();
        BeginCourse(RULES_COURSE);
        PlayUntil(() => StepId == 230, FollowCoach);
        Assert.Equal((2 + 3, 0), (Match.m_homeScore, Match.m_awayScore));

        PlayUntil(() => StepId == 299, FollowCoach);
        Assert.Equal(2 + 3 + 3, Match.m_homeScore);
        Assert.Same(Match.m_awayTeam, Match.mCurScene.mBall!.m_owner!.m_team);

        PlayUntil(() => Match.over, FollowCoach);
        StepUntil(() => MainPlayer.Instance.IsPractiseCompleted(RULES_COURSE));
        PlayUntil(() => Client.mCurMatch == null, FollowCoach);
        Step(20);
        AssertRestored();
        AssertNoErrors();
    }

    [Fact]
    public void No_clock_runs_out_on_a_player_who_waits_and_hits_all_keys()
    {
        EnterHall();
        BeginCourse(RULES_COURSE);

        PlayBadly(firstLesson: 21, lastLesson: 26);

        Assert.InRange((float)Match.m_gameTime.remainingTime, 100, 107);
    }

    [Fact]
    public void The_ball_to_fetch_comes_to_rest_in_the_picture()
    {
        EnterHall();
        BeginCourse(RULES_COURSE);
        PlayUntil(() => StepId == 240, FollowCoach);
        var end = Clock.Now + 10;
        PlayUntil(() => Clock.Now > end);
        Assert.Equal(240u, StepId);
        var place = Camera.Main!.WorldToView(BallPlace);
        Assert.InRange(place.X, 0.2f, 0.8f);
        Assert.InRange(place.Y, 0.2f, 0.8f);
        PlayUntil(() => StepId == 250, FollowCoach);
    }
}
