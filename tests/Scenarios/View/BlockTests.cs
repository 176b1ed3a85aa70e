namespace Courtlark.Client.Tests;

public sealed class BlockTests : PlayTest
{
    static UBasketball Ball => Match.mCurScene.mBall!;

    void Block(IM.Vector3 place, IM.Vector3 way)
    {
        Ball.m_owner?.DropBall(Ball.position);
        Ball.position = Ball.initPos = place;
        Ball.initVel = way;
        Step();
        ((PlayerState_Block)Own.m_StateMachine.GetState(PlayerState.State.eBlock)!).m_success = true;
        Ball.OnBlock(Own);
    }

    [Fact]
    public void A_blocked_ball_waits_at_the_hand_then_flies_fast_and_comes_down_where_the_match_has_it()
    {
        EnterCourt();
        PlayOn();
        var view = Client.mCurMatchView!.sceneView!.GetBallView(Ball.m_id)!.gameObject!;
        Block(new(0, 3, 0), new(4, 2, 0));
        var hand = view.Position;
        Assert.NotNull(Scenes.Find("UIRoot(Clone)/BasePanel/BLOCKED!"));

        Step(3, 0.03f);
        Assert.Equal(hand, view.Position);
        Step(10, 0.03f);
        Assert.True(view.Position.X > 0.39f * 4 + 0.5f, $"{view.Position}");
        Step(27, 0.03f);
        Assert.Equal(1.2f * 4, view.Position.X, 0.05);
    }

    [Fact]
    public void Who_has_blocked_a_shot_says_so_once_somebody_has_the_ball()
    {
        EnterCourt();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        var clips = Client.mCurMatchView!.GetPlayerView(Own.index)!.animView!.animation!;
        bool IsShown(string clip) => clips.IsPlaying(clip + CoreConst.MIXING_TAG);
        Block(Own.position + new IM.Vector3(0, 3, 0), new(1, 2, 0));
        Step(20, 0.03f);
        Assert.DoesNotContain(Reaction.PRIDES, IsShown);

        Own.m_team.m_members.First(friend => friend != Own).GrabBall(Ball, false);
        Step(5, 0.03f);
        Assert.Contains(Reaction.PRIDES, IsShown);
    }
}
