namespace Courtlark.Client.Tests;

public sealed class FaceTests : PlayTest
{
    static Player Rival => Match.playerMgr.m_Players.First(player => player.m_team != Own.m_team);
    static UBasketball Ball => Match.mCurScene.mBall!;

    static Face FaceOf(Player player) => Client.mCurMatchView!.GetPlayerView(player.index)!.model!.Face;

    static Manner Manner(Player player) => Client.mCurMatchView!.GetPlayerView(player.index)!.Manner;

    static Vector4 Mouth(Player player)
    {
        var numbers = Client.mCurMatchView!.GetPlayerView(player.index)!.gameObject!.Need<Renderer>().SharedMaterial!.NumbersOf("_Mouth");
        return numbers.Length > 0 ? numbers[0] : Vector4.Zero;
    }

    void Begin()
    {
        EnterCourt();
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        Ball.m_owner?.DropBall(Ball.position);
    }

    [Fact]
    public void Who_is_scored_on_winces_and_then_minds_in_his_own_way_and_the_scorer_has_more_than_one_joy()
    {
        Begin();
        Ball.OnDunk(true, new(1, -3, 0), Match.mCurScene.mBasket.m_rim.center, Own);
        Step();
        Assert.Equal(Face.Wince, FaceOf(Rival));
        Step(13, 0.1f);
        Assert.Contains(FaceOf(Rival), Manner(Rival).Sorrows);
        var joys = new HashSet<Face>();
        for (var frame = 0; frame < 30; frame++)
        {
            Step(seconds: 0.1f);
            joys.Add(FaceOf(Own));
        }
        Assert.True(joys.Count(Manner(Own).Joys.Contains) > 1);
    }

    [Fact]
    public void Nobody_shows_his_own_stern_brows_in_joy_or_sorrow()
    {
        Begin();
        foreach (var shape in GameSystem.Instance.RoleShapeConfig.configs.Keys)
        {
            var manner = ConfigManager.Instance.GetConfig<MannerConfig>().Of((int)shape);
            Assert.All(manner.Joys, face => Assert.True(face is { Joy: > 0, Mouth.Z: > 0 }));
            Assert.All(manner.Sorrows, face => Assert.True(face.Joy < 0));
        }
    }
}
