namespace Courtlark.Client.Tests;

public sealed class BlockTests : PlayTest
{
    [Fact]
    public void A_blocked_ball_waits_at_the_hand_then_flies_fast_and_comes_down_where_the_match_has_it()
    {
        EnterCourt();
        PlayOn();
        var ball = Match.mCurScene.mBall!;
        var view = Client.mCurMatchView!.sceneView!.GetBallView(ball.m_id)!.gameObject!;
        ball.m_owner?.DropBall(ball.position);
        ball.position = ball.initPos = new(0, 3, 0);
        ball.initVel = new(4, 2, 0);
        Step();
        var hand = view.Position;
        var block = (PlayerState_Block)Own.m_StateMachine.GetState(PlayerState.State.eBlock)!;
        block.m_success = true;
        ball.OnBlock(Own);
        Assert.NotNull(Scenes.Find("UIRoot(Clone)/BasePanel/BLOCKED!"));

        Step(3, 0.03f);
        Assert.Equal(hand, view.Position);
        Step(10, 0.03f);
        Assert.True(view.Position.X > 0.39f * 4 + 0.5f, $"{view.Position}");
        Step(27, 0.03f);
        Assert.Equal(1.2f * 4, view.Position.X, 0.05);
    }
}
