namespace Courtlark.Client.Tests;

public sealed class RuleCourseTests : CourseTest
{
    const uint RULES = 10003;

    void BeginCourse()
    {
        EnterHall();
        LuaScriptMgr.Instance!.DoString($"RoomByTypeCtrl.PlayAlone {{ match_type = 12, league_type = 1, practise = {{ specil_train_practise_id = {RULES} }} }}");
        AwaitCourt();
    }

    [Fact]
    public void Played_to_its_end_it_keeps_score_and_is_passed_at_the_services()
    {
        BeginCourse();
        PlayUntil(() => StepId == 230, FollowCoach);
        Assert.Equal((2 + 3, 0), (Match.m_homeScore, Match.m_awayScore));

        PlayUntil(() => StepId == 299, FollowCoach);
        Assert.Equal(2 + 3 + 3, Match.m_homeScore);
        Assert.Same(Match.m_awayTeam, Match.mCurScene.mBall!.m_owner!.m_team);

        PlayUntil(() => Match.over, FollowCoach);
        StepUntil(() => MainPlayer.Instance.IsPractiseCompleted(RULES));
        PlayUntil(() => Client.mCurMatch == null, FollowCoach);
        Step(20);
        AssertRestored();
        Assert.Empty(Errors);
    }
}
