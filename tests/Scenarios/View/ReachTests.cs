namespace Courtlark.Client.Tests;

public sealed class ReachTests : PlayTest
{
    [Fact]
    public void Among_many_balls_he_bends_to_the_one_that_he_picks_up()
    {
        EnterParty(MatchType.MT_MASSBALL, 1, 4);
        TurnUntil(() => Match.mCurScene.balls.Count > 1);
        var (first, other) = (Match.mCurScene.balls[0], Match.mCurScene.balls[1]);
        first.SetInitPos(Own.position - IM.Vector3.right);
        other.SetInitPos(Own.position + IM.Vector3.right);
        Own.m_StateMachine.SetState(PlayerState.State.eStand);
        ((PlayerState_Pickup)Own.m_StateMachine.GetState(PlayerState.State.ePickup)!).m_ballToPickup = other;
        Own.m_StateMachine.SetState(PlayerState.State.ePickup);
        Step(5, 0.03f);

        var view = Client.mCurMatchView!.GetPlayerView(Own.index)!;
        Assert.True(view.model!.root!.Position.X > view.Feet.X + 0.2f, $"{view.model.root.Position} {view.Feet}");
    }

    static UBasketball Ball => Match.mCurScene.mBall!;
    static BallView SeenBall => Client.mCurMatchView!.ballView!;

    void LetLoose(IM.Vector3 from, IM.Vector3 velocity)
    {
        foreach (var other in Match.playerMgr.m_Players)
        {
            other.operMode = Player.OperMode.None;
            if (other != Own)
                other.position = new(other.index * Number.two - 5, 0, -2);
        }
        Own.TakeBall(Ball, caught: false);
        Own.m_lostBallContext = new() { vInitPos = from, vInitVel = velocity };
        Own.OnLostBall();
        Step();
    }

    [Fact]
    public void A_loose_ball_hops_lower_than_in_the_match_and_rolls_on_its_way()
    {
        EnterCourt();
        PlayOn();
        LetLoose(new(0, 3, 3), new(0, 0, 1));
        TurnUntil(() => SeenBall.SeenAt.Y < 0.3f, 40);
        var highest = 0f;
        for (var turn = 0; turn < 40; turn++)
        {
            Turn();
            highest = Math.Max(highest, SeenBall.SeenAt.Y);
            Assert.Equal((float)Ball.position.z, SeenBall.SeenAt.Z, 0.3);
        }
        Assert.InRange(highest, 0.4f, 1.1f);
        Assert.Equal((float)Ball.m_ballRadius, SeenBall.SeenAt.Y, 0.01);
    }

    [Theory]
    [InlineData(16, 0, 0)]
    [InlineData(16, 20, 0)]
    [InlineData(7, -10, 0)]
    [InlineData(15, 0, 20)]
    public void A_dive_that_misses_goes_to_where_the_ball_is_and_not_to_where_it_was(int distance, int ahead, int aside)
    {
        var hands = MissWithADive(distance, ahead, aside);
        Assert.InRange(((SeenBall.SeenAt - hands) with { Y = 0 }).Length(), 0, 0.75f);
    }

    [Fact]
    public void A_ball_that_a_dive_misses_springs_on_past_the_hands_and_comes_back_to_its_way_without_a_jump()
    {
        MissWithADive(7, -10, 0);
        var (away, farthest, longestStep) = (0f, 0f, 0f);
        for (var turn = 0; turn < 44; turn++)
        {
            var before = SeenBall.SeenAt;
            Turn();
            away = ((SeenBall.SeenAt - IM.Utils.Convert(Ball.position)) with { Y = 0 }).Length();
            farthest = Math.Max(farthest, away);
            longestStep = Math.Max(longestStep, Vector3.Distance(SeenBall.SeenAt, before));
        }
        Assert.InRange(farthest, 0.4f, 0.8f);
        Assert.InRange(away, 0, 0.2f);
        Assert.InRange(longestStep, 0, 0.25f);
    }

    static float NearestPalm(Player player) =>
        Client.mCurMatchView!.GetPlayerView(player.index)!.model!.palms.Min(palm => Vector3.Distance(palm!.Position, SeenBall.SeenAt));

    [Fact]
    public void Whoever_stands_next_to_a_loose_ball_bends_down_to_it()
    {
        EnterCourt();
        PlayOn();
        Own.position = new(0, 0, 6);
        LetLoose(new(0, Number.half, 7), new(0, 0, 0));
        Own.m_StateMachine.SetState(PlayerState.State.eStand);
        Assert.True(NearestPalm(Own) > 0.7f);
        Step(12, 0.03f);
        Assert.InRange(NearestPalm(Own), 0, 0.5f);
    }

    [Fact]
    public void A_thief_has_his_hand_on_the_ball_before_he_wins_it()
    {
        EnterCourt();
        PlayOn();
        var thief = Match.playerMgr.m_Players.First(player => player.m_team != Own.m_team);
        foreach (var player in Match.playerMgr.m_Players)
            (player.operMode, player.position) = (Player.OperMode.None, new(player.index * Number.two - 5, 0, -2));
        (Own.position, thief.position) = (new(0, 0, 6), new(0, 0, 7));
        Own.GrabBall(Ball, false);
        var slide = (PlayerState_DefenseCrossStealBallEarly)thief.m_StateMachine.GetState(PlayerState.State.eDefenseCrossStealBallEarly)!;
        (slide.crosser, slide.targetPos, slide.time) = (Own, Own.position, Number.half);
        slide.InitState();
        thief.m_StateMachine.SetState(slide);
        var before = 0f;
        for (; !thief.m_bWithBall; Turn())
            before = NearestPalm(thief);
        Assert.InRange(before, 0, 0.25f);
    }

    [Fact]
    public void Whoever_stands_where_a_dive_leads_makes_room()
    {
        BeginDive(15, 0, 40);
        var (diver, other) = (Client.mCurMatchView!.GetPlayerView(Own.index)!, Client.mCurMatchView.GetPlayerView(Own.rivalTeam.m_members[0].index)!);
        other.player.position = new(Tenths(8), 0, Tenths(74));
        var deepest = 0f;
        for (var turn = 0; turn < 30; turn++)
        {
            Turn();
            deepest = Math.Max(deepest, diver.Bulk.Depth(other.Bulk));
        }
        Assert.InRange(deepest, 0, 0.1f);
    }

    /// <summary>Returns where his hands are at the moment when they would have caught the ball.</summary>
    Vector3 MissWithADive(int distance, int ahead, int aside)
    {
        BeginDive(distance, ahead, aside);
        var view = Client.mCurMatchView!.GetPlayerView(Own.index)!;
        TurnUntil(() => view.SecondsTo(PlayerState.State.eCatch, "OnCatch") <= 0, 20);
        return (view.model!.palms[0]!.Position + view.model.palms[1]!.Position) / 2;
    }

    /// <summary>Lets him dive for a ball that he will miss.</summary>
    /// <param name="distance">Tenths of a metre to the ball in front of him.</param>
    /// <param name="ahead">Tenths of a metre a second at which it moves away from him.</param>
    /// <param name="aside">The same to the right.</param>
    void BeginDive(int distance, int ahead, int aside)
    {
        EnterCourt();
        PlayOn();
        Own.position = new(0, 0, 6);
        Own.FaceTo(new(0, 0, 9));
        LetLoose(new(0, Number.half, 6 + Tenths(distance)), new(Tenths(aside), 0, Tenths(ahead)));
        var dive = (PlayerState_BodyThrowCatch)Own.m_StateMachine.GetState(PlayerState.State.eBodyThrowCatch)!;
        Own.m_toSkillInstance = Own.FirstBasicSkill(Command.BodyThrowCatch);
        Own.m_StateMachine.SetState(PlayerState.State.eBodyThrowCatch);
        (dive.m_result, Ball.m_picker) = (PlayerState_BodyThrowCatch.CatchResult.ProbalityFail, null);
    }

    static Number Tenths(int metres) => (Number)metres / 10;
}
