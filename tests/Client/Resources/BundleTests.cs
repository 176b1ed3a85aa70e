using System.IO.Compression;
using Loader;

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

    static void Pack(string name, params (string Name, string Text)[] files)
    {
        var path = CCommonPath.GetAbFullPath(name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var zip = ZipFile.Open(path, ZipArchiveMode.Create);
        foreach (var (file, text) in files)
        {
            using var writer = new StreamWriter(zip.CreateEntry(file).Open());
            writer.Write(text);
        }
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

    public override void Dispose()
    {
        foreach (var path in CResource.Instance.CacheList.Keys.ToArray())
            CResource.Instance.Clear(path);
        CCommonPath.IS_DEV = true;
        base.Dispose();
    }
}
