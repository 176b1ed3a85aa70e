namespace Courtlark.Client.Tests;

public sealed class CoachTests : PlayTest
{
    static SceneObject Line => Scenes.Find("UIRoot(Clone)/BasePanel")!.Need("CoachLine(Clone)");
    static string Words => Line.GetBelow<Label>(inactive: true)!.Text;

    [Fact]
    public void Each_lesson_is_told_once()
    {
        EnterCourt();
        TurnUntil(() => Line.Active);
        // No turns are played, so the reason for the lesson remains and could bring it up again.
        List<string> told = [];
        for (var second = 0; second < 120; second++)
        {
            if (Line.Active && told.LastOrDefault() != Words)
                told.Add(Words);
            Step(seconds: 1);
        }
        Assert.NotEmpty(told);
        Assert.DoesNotContain("", told);
        Assert.Equal(told.Distinct(), told);
        Assert.False(Line.Active);
    }

    [Fact]
    public void Whoever_has_stopped_his_dribble_hears_what_he_can_do()
    {
        EnterCourt();
        foreach (var told in (ReadOnlySpan<string>)["Fan", "Shoot", "Drive", "PostUp", "Special", "Ring", "Talk"])
            CustomPlayerPrefs.SetInt(Client.mCurMatchView!.mainAccID, told, 1);
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        var ball = Match.mCurScene.mBall!;
        ball.m_owner?.DropBall(IM.Vector3.zero);
        Own.GrabBall(ball, false);
        Own.m_StateMachine.SetState(PlayerState.State.eHold);
        Own.m_bMovedWithBall = true;
        Match.m_ruler.m_toCheckBallTeam = null;
        (Own.m_team.m_role, Own.rivalTeam.m_role) = (GameMatch.MatchRole.eOffense, GameMatch.MatchRole.eDefense);
        Step(2, seconds: 0.7f);
        Assert.True(Line.Active);
        Assert.Equal("You can't dribble again: shoot with [FFD25A]J[-] or pass with [FFD25A]K[-].", Words);

        Own.DropBall(IM.Vector3.zero);
        Own.m_defenseTarget!.GrabBall(ball, false);
        Turn();
        Assert.False(Line.Active);
    }

    [Fact]
    public void Whose_own_man_scores_unhindered_hears_who_it_is_twice_a_match()
    {
        EnterCourt();
        foreach (var isTold in (ReadOnlySpan<bool>)[true, true, false])
        {
            TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
            var (man, ball) = (Own.m_defenseTarget!, Match.mCurScene.mBall!);
            (man.m_team.m_role, Own.m_team.m_role) = (GameMatch.MatchRole.eOffense, GameMatch.MatchRole.eDefense);
            ball.m_owner?.DropBall(IM.Vector3.zero);
            man.position = new(-6, 0, 0);
            man.GrabBall(ball, false);
            ball.m_actor = man;
            Turn();
            Assert.Equal(AOD.Zone.eInvalid, man.m_AOD.m_zone);
            Match.m_stateMachine.SetState(MatchState.State.eGoal);
            Step(2);
            Assert.Equal(isTold, Line.Active && Words.StartsWith($"You guard {man.m_name}."));
            Step(6, seconds: 1);
        }
    }

    [Fact]
    public void A_ball_that_nobody_fetches_is_pointed_out_until_somebody_has_it()
    {
        EnterCourt();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying) && Match.mCurScene.mBall!.m_owner != null);
        var ball = Match.mCurScene.mBall!;
        ball.m_owner!.DropBall(IM.Vector3.zero);
        Assert.Equal(BallState.eLoseBall, ball.m_ballState);
        Step(4, seconds: 1);
        Assert.True(Line.Active);
        Assert.Equal(CommonFunction.GetConstString("STR_COACH_Ball"), Words);
        var body = Client.mCurMatchView!.GetPlayerView(Own.index)!.gameObject!;
        Assert.NotNull(body.GetBelow<UPlayerToBallArrowLine>());

        TurnUntil(() => ball.m_owner != null);
        Step(2);
        Assert.NotEqual(CommonFunction.GetConstString("STR_COACH_Ball"), Line.Active ? Words : "");
        Assert.Null(Scenes.First<UPlayerToBallArrowLine>());
    }
}
