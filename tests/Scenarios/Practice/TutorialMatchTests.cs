namespace Courtlark.Client.Tests;

public sealed class TutorialMatchTests : CourseTest
{
    [Fact]
    public void The_lesson_runs_through_its_steps_by_keys_and_can_be_played_again()
    {
        EnterHall();
        BeginTutorial();
        List<uint> steps = [];
        Tutorial.onStepForward += steps.Add;

        PlayUntil(() => Match.over, FollowLesson);
        StepUntil(() => MatchMsgCenter.exitGameResp != null);
        PlayUntil(() => Scenes.Find("UIChallengeResult(Clone)") != null, FollowLesson);

        Assert.Equal([1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11], steps);
        Assert.Equal(0, Match.m_awayScore);

        Step(2);
        var (ended, again) = (Match, Scenes.Find("UIChallengeResult(Clone)/Window/Again")!);
        again.On.Click!(again);
        StepUntil(() => Client.mCurMatch is { running: true } match && match != ended);
        Assert.Equal((typeof(GameMatch_Guide1ON1), 2), (Match.GetType(), Match.playerMgr.m_Players.Count));
        AssertNoErrors();
    }

    [Fact]
    public void The_shot_that_the_lesson_asks_for_goes_in_after_a_feint_too()
    {
        EnterHall();
        BeginTutorial();
        PlayUntil(() => Tutorial.mGuideStep == GameMatch_Guide1ON1.FIRST_SHOT, FollowLesson);
        Assert.True(AttrHelper.GetFakeShootRate(Own, Match.AdjustShootRate(Own, IM.PrecNumber.zero)) >= IM.PrecNumber.one);
    }

    [Fact]
    public void A_talent_that_steals_the_crossover_does_not_stall_the_lesson()
    {
        const uint OBI = 1006;
        EnterHall();
        Client.CreateLocalGame(MatchType.MT_GAMEGUIDE1ON1, LeagueType.LT_PRACTISE, [MainPlayer.Instance.RoleList[0].ID]);
        MatchMsgCenter.notifyGameStart!.match_data!.role_players[0].roles[0] = new() { acc_id = OwnId, id = OBI, level = 1 };
        AwaitCourt();
        Tutorial.awayPlayer!.m_finalAttrs!["control"] = 1;
        var hasStolen = false;
        Own.m_StateMachine.onStateChanged += (_, state) => hasStolen |= state is DefenseCrossSteal;

        PlayUntil(() => Tutorial.mGuideStep == GameMatch_Guide1ON1.FREE_PLAY, FollowLesson);

        Assert.True(hasStolen);
    }

    [Fact]
    public void A_missed_shot_that_falls_at_the_opponents_feet_does_not_stall_the_lesson()
    {
        EnterHall();
        BeginTutorial();
        PlayUntil(() => Tutorial.mGuideStep == GameMatch_Guide1ON1.MISSED_SHOT, FollowLesson);
        var ball = Match.mCurScene.mBall!;
        PlayUntil(() => ball.m_ballState == BallState.eLoseBall);

        ball.position = Tutorial.awayPlayer!.position;
        Step(60);
        PlayUntil(() => Tutorial.mGuideStep == GameMatch_Guide1ON1.FREE_PLAY, FollowLesson);
    }

    [Fact]
    public void Each_step_but_free_play_is_reported_once_and_the_end_under_the_last_id()
    {
        EnterHall();
        BeginTutorial();
        Tutorial.onStepForward = null;
        var platform = PlatformEar.Open();

        foreach (var step in (uint[])[6, 6, 9, 10, 11])
            Tutorial.mGuideStep = step;

        Assert.Equal([100199, 100200, 100198], platform.Heard<FirstFightGuideModuleReq>(MsgID.FirstFightGuideModuleReqID).Select(report => report.sub_id));
        Assert.Equal(10u, Tutorial.mGuideStep);
    }

    [Fact]
    public void The_pause_menu_does_not_release_a_lesson_that_waits()
    {
        EnterHall();
        BeginTutorial();
        PlayUntil(() => Tutorial.mGuideStep == GameMatch_Guide1ON1.JUMP, FollowLesson);

        Escape("continue_btn");
        Step(100);

        Assert.True(Client.pause);
        PlayUntil(() => Tutorial.mGuideStep == GameMatch_Guide1ON1.BALL_WON, FollowLesson);
    }

    [Fact]
    public void An_account_that_has_had_the_lesson_plays_without_it()
    {
        EnterHall();
        MainPlayer.Instance.GuideInfo[10019] = true;
        BeginTutorial();

        PlayUntil(() => Match.over);

        Assert.Equal(0u, Tutorial.mGuideStep);
    }

}
