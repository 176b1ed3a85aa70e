namespace Courtlark.Client.Tests;

public sealed class ObjectPoolTests : ClientTest
{
    const string PATH = "Kit/Dot";

    static ObjectPoolManager Pool => ObjectPoolManager.Instance;

    static SceneObject Take(PoolLifeTime time = PoolLifeTime.Free) => Pool.TryGetObject(PATH, time)!;

    [Fact]
    public void What_comes_back_is_taken_again_and_what_is_dead_is_forgotten()
    {
        Assert.NotNull(Pool.TryGetObject(PATH, PoolLifeTime.Free, 1, isCreate: true));
        var first = Take();
        var second = Take();
        Assert.NotSame(first, second);
        Assert.False(first.Active);
        first.Active = true;
        Pool.Release(first, PATH, PoolLifeTime.Free);
        Assert.False(first.Active);
        Assert.Same(first, Take());
        second.DestroyNow();
        Pool.Release(second, PATH, PoolLifeTime.Free);
        Assert.NotSame(first, Take());

        var stranger = new SceneObject("Stranger");
        Pool.Release(stranger, PATH, PoolLifeTime.Free);
        Step();
        Assert.True(stranger == null);
    }

    [Fact]
    public void A_new_scene_takes_all_but_what_lasts()
    {
        var kept = Take(PoolLifeTime.GameTime);
        var gone = Take(PoolLifeTime.OneScene);
        kept.SurvivesScenes = gone.SurvivesScenes = true;
        Assert.NotNull(Scenes.Load("Hall"));
        Step(10);
        Assert.True(kept != null);
        Assert.True(gone == null);
    }

    [Fact]
    public void Nothing_comes_from_a_template_that_is_missing() => Assert.Null(Pool.TryGetObject("Kit/Nowhere", PoolLifeTime.Free));
}
