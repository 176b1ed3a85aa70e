using Loader;

namespace Courtlark.Client.Tests;

/// <summary>Bundles that an update left in the data folder.</summary>
public sealed class UpdateTests : ClientTest
{
    const string MAP = """
        BundleCount:3
        balls.ab
        Asset:2
         assets/resources/toys/ball.template
         assets/resources/toys/words.txt
        Dep:1
         paint.ab
        paint.ab
        Asset:2
         assets/resources/toys/red.material
         assets/resources/toys/marks.atlas
        Dep:0
        late.ab
        Asset:2
         assets/resources/toys/words.txt
         assets/resources/kit/dot.template
        Dep:0
        """;

    static CDynamicLoader Updates => CDynamicLoader.Instance;

    static T? Load<T>(string path) where T : EngineObject => CLoaderHelper.Instance.LoadAsset<T>(path);

    public UpdateTests()
    {
        BundleFiles.Pack("balls.ab", ("ball.template", "ball : Toys/red\n"), ("words.txt", "new"));
        BundleFiles.Pack("paint.ab", ("Toys/red.template", "red\n    Spot\n"), ("Toys/Marks/signs.template", "signs\n    Star  + Shape Width=8 Height=8\n"));
        File.WriteAllText(CCommonPath.GetAbFullPath("bundlemap.map.txt"), MAP);
        Updates.Init();
    }

    [Fact]
    public void What_an_update_brings_takes_the_place_of_what_was_there()
    {
        Assert.Equal("new", Load<TextAsset>("Toys/Words")!.Text);
        Assert.NotNull(Load<SceneObject>("toys/ball")!.Find("Spot"));
        Assert.NotNull(Load<Atlas>("Toys/Marks"));
        // Its bundle is listed, but missing.
        Assert.NotNull(Load<SceneObject>("Kit/Dot"));
    }

    [Fact]
    public void Assets_are_kept_for_a_scene_and_bundles_for_a_while()
    {
        var words = Load<TextAsset>("toys/words");
        Step(1, 14);
        Updates.OnUpdate();
        Assert.Same(words, Load<TextAsset>("toys/words"));
        Updates.ClearCache();
        Assert.Same(words, Load<TextAsset>("toys/words"));
        Step(1, 16);
        Updates.OnUpdate();
        Assert.Same(words, Load<TextAsset>("toys/words"));
        Updates.ClearCache();
        Assert.NotSame(words, Load<TextAsset>("toys/words"));
    }

    [Theory]
    [InlineData("Asset:2", "Asset:x", "line 3 should be 'Asset:' and a number, not 'Asset:x'")]
    [InlineData("BundleCount:3", "BundleCount:4", "there should be more than 17 lines")]
    public void A_broken_map_is_told_and_changes_nothing(string right, string wrong, string complaint)
    {
        Updates.ParseBundleMap(MAP.Replace(right, wrong));
        Assert.Contains(Lines, line => line.StartsWith("Error: ") && line.EndsWith(complaint));
        Assert.Null(Load<TextAsset>("toys/words"));
    }

    public override void Dispose()
    {
        Updates.ParseBundleMap("BundleCount:0");
        Updates.ClearCache();
        base.Dispose();
    }
}
