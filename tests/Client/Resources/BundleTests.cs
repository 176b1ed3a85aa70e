using Loader;
using static Courtlark.Client.Tests.BundleFiles;

namespace Courtlark.Client.Tests;

/// <summary>Assets that come in bundles, each resource path in one of its own.</summary>
public sealed class BundleTests : ClientTest
{
    static CLoaderHelper Helper => CLoaderHelper.Instance;

    public BundleTests()
    {
        CCommonPath.IS_DEV = false;
        Pack(CCommonPath.AB_MANIFEST_NAME, ("Needs.txt", "screens/shop.ab shared/words.ab"));
        Pack("screens/shop.ab", ("Shop.txt", "for sale"), ("Other.txt", "more"));
        Pack("shared/words.ab", ("Words.txt", "hello"));
        new SceneObject("Host").Add<CloaderManager>();
    }

    [Fact]
    public void An_asset_brings_what_its_bundle_needs_and_both_go_together()
    {
        Assert.Equal("for sale", Helper.LoadAsset<TextAsset>("Screens/Shop", ResourceTag.etUIPrefab)!.Text);
        Assert.Same(Helper.LoadAsset<TextAsset>("screens/shop"), Helper.LoadAsset<TextAsset>("Screens/Shop"));
        Assert.True(CResource.Instance.GetAssetBundle("shared/words")!.IsOpen);
        Assert.Null(CResource.Instance.GetAssetCache("Screens/Shop")!.Ab);

        CResource.Instance.UnloadUnusedAssets(ResourceTag.etUIPrefab, false, false);
        Assert.Empty(CResource.Instance.CacheList);
    }

    [Fact]
    public void Several_assets_of_a_bundle_come_in_the_order_asked_for()
    {
        var found = Helper.LoadAssets<TextAsset>("screens/shop", ["Other", "Missing", "Shop"], isCacheAb: true)!;
        Assert.Equal(["more", "for sale"], found.Select(asset => asset.Text));
        Assert.Contains(Lines, line => line.StartsWith("Error: CSyncLoader::LoadAssets not found res!!!"));
        Assert.True(CResource.Instance.GetAssetBundle("screens/shop")!.IsOpen);
        Assert.Null(Helper.LoadAsset<TextAsset>("screens/nowhere"));
    }

    [Fact]
    public void A_folder_of_pictures_comes_as_an_atlas()
    {
        Pack("atlas/marks.ab", ("Marks/signs.template", "signs\n    Star  + Shape Width=8 Height=8\n"));
        Assert.NotNull(ResourceLoadManager.Instance.GetAtlas("Atlas/Marks"));
    }

    [Fact]
    public void All_who_wait_for_a_path_are_told_in_their_order_whatever_one_of_them_does()
    {
        List<string> told = [];
        void Ask(string path, string name) => Assert.True(Helper.LoadAsset<TextAsset>(path, ResourceTag.etUIPrefab, (context, asset) =>
        {
            told.Add($"{context}:{(asset as TextAsset)?.Text ?? "-"}");
            if (name == "b")
                throw new InvalidOperationException("b stumbles");
        }, name));

        foreach (var name in (string[])["a", "b", "c"])
            Ask("Screens/Shop", name);
        Ask("screens/nowhere", "d");
        Assert.Empty(told);
        Assert.False(Helper.AsyncLoader.IsIdle);
        StepUntil(() => told.Count == 4);
        Assert.Equal(["a:for sale", "b:for sale", "c:for sale", "d:-"], told.Order());
        Assert.Contains(Lines, line => line.StartsWith("Error: CAsyncLoader exception msg:b stumbles"));
        Ask("screens/shop", "e");
        Assert.Equal("e:for sale", told[^1]);
        Assert.True(Helper.AsyncLoader.IsIdle);
    }

    public override void Dispose()
    {
        foreach (var path in CResource.Instance.CacheList.Keys.ToArray())
            CResource.Instance.Clear(path);
        CCommonPath.IS_DEV = true;
        base.Dispose();
    }
}
