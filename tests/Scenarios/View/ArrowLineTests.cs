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

    [Fact]
    public void It_does_not_turn_with_the_player()
    {
        BeginGame();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        var body = Client.mCurMatchView!.ViewOf(Own)!.gameObject!;
        CommonFunction.InstantiateObject("Prefab/Indicator/PlayerArrowLineEffect", body);
        Step(3);
        var line = body.GetBelow<ArrowLine>()!.Object;
        var ball = Client.mCurMatchView.ballView!.gameObject!;
        var (turned, farthest) = (0f, 0f);
        foreach (var key in (Key[])[Key.A, Key.D, Key.W, Key.S])
        {
            Input.Send(key, true);
            for (var i = 0; i < 12; i++)
            {
                var before = body.Forward;
                Turn();
                turned = Math.Max(turned, (body.Forward - before).Length());
                var way = Vector3.Normalize((ball.Position - body.Position) with { Y = 0 });
                farthest = Math.Max(farthest, (line.Forward - way).Length());
            }
            Input.Send(key, false);
        }
        Assert.True(turned > 0.2f, $"{turned}");
        Assert.InRange(farthest, 0, 0.05f);
    }
}
