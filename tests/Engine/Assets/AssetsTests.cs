using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Text;

namespace Courtlark.Engine.Tests;

public sealed class AssetsTests : EngineTest
{
    [Fact]
    public void Paths_ignore_case_and_files_are_read_once()
    {
        var names = Assets.Load<TextAsset>("NAMES")!;
        Assert.StartsWith("layers", names.Text);
        Assert.Same(names, Assets.Load<TextAsset>("names"));
        Assert.Null(Assets.Load<TextAsset>("Nobody"));
        Assert.Null(Assets.Load<Texture>("Names"));
        Assert.Equal(["Button", "Close"], Assets.LoadAll<SceneObject>("kit").Select(template => template.Name));
        Assert.Empty(Assets.LoadAll<SceneObject>("ki"));
        Assert.Empty(Assets.LoadAll<TextAsset>("kit"));
        names.Destroy();
        Assert.NotSame(names, Assets.Load<TextAsset>("Names"));
    }

    [Fact]
    public void A_sweep_drops_only_what_nobody_holds()
    {
        var held = Assets.Load<SceneObject>("Kit/Close");
        var unheld = LoadUnheld();
        var sweep = Assets.Sweep();
        Assert.False(sweep.Done);
        Step();
        Assert.True(sweep.Done);
        Assert.False(unheld.IsAlive);
        Assert.Same(held, Assets.Load<SceneObject>("Kit/Close"));
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    static WeakReference LoadUnheld() => new(Assets.Load<SceneObject>("Kit/Button"));

    [Fact]
    public void A_bundle_holds_a_part_of_the_content()
    {
        var stream = new MemoryStream();
        using (var zip = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true))
        {
            Write(zip, "prefab/ball.template", "Ball\n    Button : kit/button\n    Skin : prefab/skin");
            Write(zip, "prefab/skin.template", "Skin + Shape Width=3");
            Write(zip, "needs.txt", "prefab/ball.ab  prefab/skin.ab kit/button.ab\n");
        }
        var bundle = Bundle.Open(stream.ToArray())!;
        var ball = bundle.Load<SceneObject>("Ball")!;
        Assert.Equal(3, ball.Get<Shape>("Skin")!.Width);
        Assert.NotNull(ball.Get<Button>("Button"));
        Assert.Equal(2, bundle.LoadAll<SceneObject>().Count);
        Assert.Equal(["prefab/skin.ab", "kit/button.ab"], bundle.NeedsOf("Prefab/Ball.ab"));
        Assert.Empty(bundle.NeedsOf("other.ab"));

        var text = bundle.Load<TextAsset>("needs")!;
        bundle.Close(destroyLoaded: false);
        Assert.False(bundle.IsOpen);
        Assert.Null(bundle.Load<SceneObject>("ball"));
        Assert.StartsWith("prefab", text.Text);
        Assert.Null(Bundle.Open("missing.ab"));
        Assert.Null(Bundle.Open([1, 2, 3]));
        Assert.Empty(Lines);
    }

    static void Write(ZipArchive zip, string path, string text)
    {
        using var entry = zip.CreateEntry(path).Open();
        entry.Write(Encoding.UTF8.GetBytes(text));
    }
}
