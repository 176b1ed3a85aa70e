/*
 * Checks that a screenshot holds nothing but its own picture and that its callback comes even when
 * saving fails.
 */
namespace Courtlark.Client.Tests;

public sealed class ScreenShotTests : ClientTest
{
    [Fact]
    public void A_picture_is_opaque_and_shows_nothing_of_the_one_before()
    {
        var camera = new SceneObject().Add<Camera>();
        (camera.Clear, camera.Sees) = (Clear.Depth, 0);
        // A red, half-transparent texture of the same size goes back to the cache for the
        // screenshot to pick up. The camera sees nothing and clears only depth, so leftovers would
        // show.
        var before = RenderCache.Instance.GetRenderTexture(16, 9);
        before.Clear(new(1, 0, 0, 0.5f));
        RenderCache.Instance.FreeRenderTexture(before);
        var black = new Texture(16, 9) { HasAlpha = false };
        Assert.Equal(black.ToPng(), ScreenShotUtil.Screenshot(camera, new(0, 0, 16, 9), 16, 9).ToPng());
    }

    [Fact]
    public void Whoever_waits_for_a_picture_is_told_that_it_could_not_be_written()
    {
        EngineFramework.Launch();
        Step(2);
        // A file where a folder is needed makes the write fail; the callback must still come, with
        // null.
        File.WriteAllText(Path.Combine(App.DataFolder, "Picture"), "no folder");
        List<string?> told = [];
        EngineFramework.Instance.Run(ScreenShotUtil.CaptureScreenshot("shot.png", told.Add));
        StepUntil(() => told.Count > 0);
        Assert.Equal([null], told);
    }
}
