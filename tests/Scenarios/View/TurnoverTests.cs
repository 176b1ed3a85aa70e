using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Client.Tests;

public sealed class TurnoverTests : PlayTest
{
    static Player Rival => Match.playerMgr.m_Players.First(player => player.m_team != Own.m_team);
    static UBasketball Ball => Match.mCurScene.mBall!;

    void Begin()
    {
        EnterCourt();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        Ball.m_owner?.DropBall(Ball.position);
    }

    static bool IsCalled(string word) => Scenes.Find($"UIRoot(Clone)/BasePanel/{word}") != null;

    /// <summary>A small burst shows where a hand has met the ball.</summary>
    static bool IsTouched => Scenes.All<UEffectSelfDestroy>().Exists(effect => effect.Object is { Name: "Prefab/Effect/Steal", ActiveInScene: true, Scale.X: < 1 });

    [Fact]
    public void A_ball_taken_during_a_dribble_move_is_stolen_too()
    {
        Begin();
        Own.GrabBall(Ball, false);
        Own.Raise(AnimEvent.eStealGetBall);
        Assert.True(IsCalled("STEAL!"));
    }

    [Fact]
    public void A_won_ball_is_an_event_and_a_touched_one_is_not()
    {
        Begin();
        Own.Raise(AnimEvent.eIntercepted);
        Assert.Null(Scenes.First<TeamLight>());
        Assert.True(IsTouched && !IsCalled("PICKED OFF!"));
        Own.GrabBall(Ball, false);
        Own.Raise(AnimEvent.eIntercepted);
        Assert.NotNull(Scenes.First<TeamLight>());
    }

    [Fact]
    public void A_rebound_torn_out_of_the_winners_hands_is_loose()
    {
        Begin();
        Own.GrabBall(Ball, false);
        Ball.OnStrongerSanctions(Rival, Own, Ball.position, new(0, 3, 0));
        Own.m_StateMachine.SetState(PlayerState.State.eFallGround);
        Ball.NotifyOnStrongerSanctionsBall(Rival, Own);
        Assert.True(IsTouched);
    }

    [Fact]
    public void A_tipped_ball_stays_on_the_court()
    {
        Begin();
        var view = Client.mCurMatchView!.sceneView!.GetBallView(Ball.m_id)!.gameObject!;
        var side = Match.mCurScene.mGround.mHalfSize.x;
        IM.Vector3 start = new(side - Number.half, 2, 9);
        Ball.position = start;
        Ball.OnInterception(start, new(1, 0, 0));
        for (var frame = 0; frame < 40; frame++)
        {
            Step(seconds: 0.03f);
            Assert.InRange(view.Position.X, 0, (float)side + 0.2f);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_picks_up_a_ball_that_the_others_have_lost_is_named_and_then_told_to_take_it_back(bool hasTippedIt)
    {
        Begin();
        Rival.GrabBall(Ball, false);
        Rival.DropBall(Ball.position);
        if (hasTippedIt)
            Own.Raise(AnimEvent.eIntercepted);
        Own.m_StateMachine.SetState(PlayerState.State.ePickup);
        Own.GrabBall(Ball, false);
        Own.Raise(AnimEvent.ePickupBall);
        Assert.True(IsCalled("OUR BALL!"));

        var advice = TakeBackFrom(new(0, 0, 10));
        Assert.False(advice.Active);
        Step(60, 0.03f);
        Assert.True(advice.Active);
    }

    [Fact]
    public void Whoever_is_almost_out_is_told_to_take_it_back_only_if_he_stays()
    {
        Begin();
        Own.GrabBall(Ball, false);
        IM.Vector3 inside = new(0, 0, 10);
        inside.z -= Match.mCurScene.mGround.GetDistTo3PTLine(inside.xz) - Number.half;
        var advice = TakeBackFrom(inside);
        Step(60, 0.03f);
        Assert.False(advice.Active);
        Step(60, 0.03f);
        Assert.True(advice.Active);
    }

    [Fact]
    public void Whoever_shoots_before_he_has_taken_it_back_reads_at_once_why_nothing_happens()
    {
        const string ANSWER = "BEHIND THE ARC FIRST";
        Begin();
        Own.GrabBall(Ball, false);
        (Own.m_team.m_role, Own.rivalTeam.m_role) = (GameMatch.MatchRole.eOffense, GameMatch.MatchRole.eDefense);
        var advice = TakeBackFrom(new(0, 0, 10));
        Turn();
        Assert.False(IsCalled(ANSWER));
        Press(Key.J);
        Assert.True(advice.Active && IsCalled(ANSWER));

        Step(15, 0.1f);
        Press(Key.J);
        Assert.False(IsCalled(ANSWER));
        Step(6, 0.1f);
        Press(Key.J);
        Assert.True(IsCalled(ANSWER));

        Match.m_ruler.m_toCheckBallTeam = null;
        Step(4, 0.1f);
        Assert.False(IsCalled(ANSWER));
        Press(Key.J);
        Assert.False(IsCalled(ANSWER));
    }

    static SceneObject TakeBackFrom(IM.Vector3 place)
    {
        Own.position = place;
        Match.m_ruler.m_toCheckBallTeam = null;
        Match.m_ruler.m_toCheckBallTeam = Own.m_team;
        return Client.mCurMatchView!.screenPanel!.Children.Single(part => part.Name.StartsWith("Msg_CheckBall", StringComparison.Ordinal));
    }
}
