/*
 * Checks how ModelShowItem dresses, animates and renders a role's model. Both tests get their
 * items from Make, after the constructor has entered the hall. One puts an exclusive suit on and
 * takes it off again, watching clips and effect; the other checks the render texture, the shared
 * camera and the hiding and resuming of items.
 */
namespace Courtlark.Client.Tests;

public sealed class ModelShowItemTests : ClientTest
{
    const uint MIA = 1001, SUIT = 7;

    public ModelShowItemTests() => EnterHall();

    /// <summary>
    /// The object starts inactive so that set can change the item before it is first activated;
    /// ModelID follows once it is active, and two frames pass before the caller looks at the
    /// result.
    /// </summary>
    static ModelShowItem Make(string name, Action<ModelShowItem>? set = null)
    {
        var item = new SceneObject(name) { Active = false }.Add<ModelShowItem>();
        set?.Invoke(item);
        item.Object.Active = true;
        item.ModelID = MIA;
        Step(2);
        return item;
    }

    [Fact]
    public void A_suit_brings_its_poses_and_an_effect_as_long_as_its_clip_plays()
    {
        BundleFiles.Pack("effects.ab", ("spark.template", "spark\n"));
        Loader.CDynamicLoader.Instance.ParseBundleMap("BundleCount:1\neffects.ab\nAsset:1\n assets/resources/object/effect/spark.template\nDep:0");
        var item = Make("item");
        var player = item.playerModel!;
        var (folder, clips) = GameSystem.Instance.RoleBaseConfigData2.GetPlayerDisplayAnimation(MIA)![^1];
        var clip = clips[0];
        List<KeyValuePair<string, List<string>>> poses = [new(folder, [clip])];
        // All three display lists share one list with a single clip, so exactly one animation
        // state is expected below.
        GameSystem.Instance.fashionExclusiveConfig.exclusiveDic[SUIT] = new()
        {
            suitId = SUIT,
            displayAnimation_1 = poses,
            displayAnimation_2 = poses,
            displayAnimation_3 = poses,
            display_action_effectDic = { [clip] = ["0#spark"] },
        };
        item.is_show_fashion = 1;
        item.ExclusiveFashion = SUIT;
        Step(3);
        Assert.Equal([clip], player.animation!.States.Select(state => state.Name));
        Assert.NotNull(player.gameObject!.Find("spark"));
        // Suit 0 must remove the effect but leave the model playing an animation.
        item.ExclusiveFashion = 0;
        Step(3);
        Assert.Null(player.gameObject.Find("spark"));
        Assert.True(player.animation.Playing);
    }

    [Fact]
    public void Before_its_own_camera_a_model_stands_at_the_foot_of_the_picture()
    {
        var item = Make("item", item => item.isRenderTexture = true);
        var feet = item.GetSkeleton("root/Bip001/Bip001 Footsteps")!;
        var seen = item.RenderCamera.WorldToView(item.playerModel!.gameObject!.Position);
        Assert.Equal((450, 900), (item.CameraRenderTexture.Width, item.CameraRenderTexture.Height));
        Assert.Same(item.CameraRenderTexture, item.Object.Get<Picture>()!.Texture);
        Assert.True(seen.Y is > -0.2f and < 0.2f && seen.Z is > 0 and < 10, $"{seen} {feet.Position}");

        var other = Make("other", other => other.isRenderTexture = true);
        Assert.Same(item.RenderCamera, other.RenderCamera);
        ModelShowItem.HideExcept(other);
        // Showing the item by hand must not keep the second HideExcept from hiding it, and one
        // ResumeHidden must still bring it back.
        item.Object.Active = true;
        ModelShowItem.HideExcept(other);
        Assert.False(item.Object.Active);
        ModelShowItem.ResumeHidden();
        Assert.True(item.Object.Active);
    }
}
