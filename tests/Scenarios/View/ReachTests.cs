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
}
