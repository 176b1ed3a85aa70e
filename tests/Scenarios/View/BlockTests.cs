namespace Courtlark.Client.Tests;

public sealed class BlockTests : PlayTest
{
    [Fact]
    public void A_blocked_ball_waits_at_the_hand_then_leads_the_match_and_meets_it_before_the_floor()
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
        Step(17, 0.03f);
        Assert.Equal(0.9f * 4, view.Position.X, 0.05);
    }
}
