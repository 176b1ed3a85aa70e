namespace Courtlark.Client.Tests;

public sealed class DunkTests : PlayTest
{
    [Theory]
    [InlineData(0, 168)]
    [InlineData(2, 194)]
    public void A_dunker_of_any_height_hangs_on_the_ring_and_lands_on_the_floor(int index, int height)
    {
        EnterCourt();
        PlayOn();
        var view = Client.mCurMatchView!;
        var dunker = Match.playerMgr.m_Players[index];
        foreach (var player in Match.playerMgr.m_Players)
        {
            player.operMode = Player.OperMode.None;
            player.position = new(player.index * Number.two - 5, 0, 2);
        }
        Assert.Equal(height, (float)dunker.scale.y * 175, 1f);
        var ball = Match.mCurScene.mBall!;
        ball.m_owner?.DropBall(ball.position);
        dunker.position = new(-2, 0, 10);
        dunker.TakeBall(ball, caught: false);
        Turn();
        dunker.m_toSkillInstance = dunker.m_skillSystem.GetBasicSkillsByCommand(Command.Dunk)![0];
        dunker.m_StateMachine.m_curState!._UpdatePassiveStateTransaction(dunker.m_toSkillInstance);
        Assert.Equal(PlayerState.State.eDunk, dunker.CurState());
        TurnUntil(() => ball.m_isDunk && ball.m_owner == null, 40);

        var body = view.GetPlayerView(dunker.index)!.model!;
        Step(6, 1 / 30f);
        for (var frame = 0; frame < 4; frame++)
        {
            Step(seconds: 1 / 30f);
            var gap = body.palms.Min(palm => Vector3.Distance(palm!.Position, view.sceneView!.basketView!.EdgeTowards(palm.Position)!.Value));
            Assert.True(gap < 0.06f, $"{gap} m at {frame}");
        }
        TurnUntil(() => dunker.m_bOnGround, 40);
        Assert.Equal(0, body.root!.Position.Y, 0.03f);
    }
}
