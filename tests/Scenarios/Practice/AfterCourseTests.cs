namespace Courtlark.Client.Tests;

public sealed class AfterCourseTests : CourseTest
{
    /// <summary>Plays a game against the computer that always begins alike, and returns a digest of each turn.</summary>
    List<int> PlayGame()
    {
        GameSystem.Instance.matchRelatedRandom = new(4);
        Client.CreateLocalGame(MatchType.MT_NORMAL, LeagueType.LT_PRACTISE, MainPlayer.Instance.GetRoleIDList()[..3]);
        StepUntil(() => Client.mCurMatch is { running: true });
        var match = Match;
        List<int> digests = [];
        match.AddOnJudgedEvent(() => digests.Add(match.playerMgr.Aggregate(match.m_random._curState.GetHashCode(),
            (digest, player) => HashCode.Combine(digest, player.position.x.raw, player.position.z.raw, player.CurState()))));
        PlayUntil(() => match.curTurnID >= 900);
        Assert.NotEqual(match.m_gameTime.matchTime, match.m_gameTime.remainingTime);
        MatchMsgCenter.OptionExitMatch();
        ReturnToHall();
        return digests[^(match.curTurnID - 100)..][..800];
    }

    void ReturnToHall()
    {
        StepUntil(() => Scenes.Active == GlobalConst.SCENE_HALL && Client.mCurMatch == null && !UIManager.Instance!.IsReconnecting);
        Step(20);
        AssertRestored();
    }

    [Fact]
    public void Courses_left_half_way_leave_the_next_match_as_it_would_have_been()
    {
        EnterHall();
        var fresh = PlayGame();

        BeginCourse(GUIDED_COURSE);
        PlayUntil(() => Course.curStep is { timeScale: 0, hintAction: [Command.Block] }, FollowCoach);
        Escape(CONFIRM);
        ReturnToHall();

        BeginCourse(RULES_COURSE);
        PlayUntil(() => Course.curStep is { zoneConstrain: "2PT" }, FollowCoach);
        Escape(CONFIRM);
        ReturnToHall();

        BeginTutorial();
        PlayUntil(() => Tutorial.mGuideStep == GameMatch_Guide1ON1.DEFEND, FollowLesson);
        Escape("goout_btn");
        ReturnToHall();

        Assert.Equal(fresh, PlayGame());
        Assert.False(MainPlayer.Instance.IsPractiseCompleted(GUIDED_COURSE) || MainPlayer.Instance.IsPractiseCompleted(RULES_COURSE));
        AssertNoErrors();
    }
}
