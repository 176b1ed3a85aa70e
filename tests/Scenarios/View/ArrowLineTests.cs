namespace Courtlark.Client.Tests;

public sealed class ArrowLineTests : PlayTest
{
    [Fact]
    public void An_arrow_reaches_from_a_player_to_the_ball()
    {
        EnterCourt();
        var view = Client.mCurMatchView!;
        var player = view.GetPlayerView(0)!.gameObject!;
        CommonFunction.InstantiateObject("Prefab/Indicator/PlayerArrowLineEffect", player);
        var ball = view.sceneView!.GetBallView(view.match.mCurScene.mBall!.m_id)!.gameObject!;
        ball.Position = player.Position + new Vector3(3, 1, 4);
        Step(3);
        var line = player.GetBelow<ArrowLine>()!;
        Assert.Equal(5, line.m_length, 0.1f);
        var renderer = line.Object.Get<MeshRenderer>()!;
        Assert.Equal(4, renderer.Mesh!.Points.Count);
        Assert.Equal(5, renderer.Mesh.Points[^1].Z - renderer.Mesh.Points[0].Z, 0.1f);
        Assert.Equal(10, renderer.SharedMaterial!.TextureScale.Y, 0.2f);
    }
}
