/*
 * Checks helpers that work on the renderers, materials, animators and clip lists of views. Most
 * tests build small objects under one root, call a helper or step a component, and read the
 * outcome from a mesh, material or parameter. Meshes carry only a number of points, chosen so that
 * the sum tells which parts went into it.
 */
namespace Courtlark.Client.Tests;

public sealed class ViewHelperTests : ClientTest
{
    readonly SceneObject root = new("Root");

    static T Part<T>(SceneObject what) where T : Renderer, new()
    {
        var renderer = what.Add<T>();
        renderer.SharedMaterial = new(Shader.Find("Unlit/Texture")!) { MainTexture = new(2, 2) };
        return renderer;
    }

    static Mesh Points(int count) => new() { Points = [.. new Vector3[count]] };

    [Fact]
    public void A_second_merge_leaves_out_only_the_covered_part()
    {
        foreach (var (name, points) in new[] { ("a_Head_1", 1), ("a_Hand_1", 2), ("body", 4) })
            Part<SkinRenderer>(new(name, root)).Mesh = Points(points);
        Assert.Equal(7, GameUtils.CombineSkin(root, []).Need<SkinRenderer>().Mesh!.Points.Count);
        // 6 is 2 + 4, without the head. The root has been merged once already, so counting the
        // first result again would give more.
        Assert.Equal(6, GameUtils.CombineSkin(root, new() { ["Head"] = true }).Need<SkinRenderer>().Mesh!.Points.Count);
    }

    [Fact]
    public void Rigid_parts_become_one_mesh()
    {
        foreach (var points in new[] { 1, 2, 4 })
            Part<MeshRenderer>(new("part", root)).Mesh = Points(points);
        root.Children[1].Need<MeshRenderer>().Enabled = false;
        GameUtils.CombineStaticMesh(root);
        Step();
        // 5 is 1 + 4: the disabled part is left out of the mesh, yet its object is removed with
        // the others.
        Assert.Equal((5, 0), (root.Need<MeshRenderer>().Mesh!.Points.Count, root.Children.Count));
    }

    [Fact]
    public void A_sheet_plays_row_by_row_and_scrolling_wraps()
    {
        var renderer = Part<MeshRenderer>(root);
        var animation = root.Add<UVAnimCtrl>();
        animation.loop = false;
        Step(10, 0.125f);
        // A scale of 0.25 means a sheet of 4 by 4 cells. Without loop, the animation comes to rest
        // at offset 1, 1 further down.
        Assert.Equal((new Vector2(0.25f), new Vector2(0.25f)), (renderer.Material!.TextureScale, renderer.Material.TextureOffset));
        Step(40, 0.125f);
        Assert.Equal(Vector2.One, renderer.Material.TextureOffset);

        (animation.loop, animation.isOffset, animation.offsetX, animation.ox) = (true, true, 0.9f, 0.3f);
        // Within two steps the offset runs from 0.9 past 1 and wraps back to 0.5.
        Step(2);
        Assert.Equal(0.5f, renderer.Material.TextureOffset.X, 0.001f);
    }

    /// <summary>
    /// The parameter starts at 3 and the control's value is -1: the switch takes 3 as on and gives
    /// 0, setting gives -1, and the last type adds, 3 - 1 = 2.
    /// </summary>
    [Theory]
    [InlineData(AnimatorContrlType.Switch_Bool, 0)]
    [InlineData(AnimatorContrlType.Setting_Int, -1)]
    [InlineData(AnimatorContrlType.Def_Int, 2)]
    public void A_control_changes_its_parameter(AnimatorContrlType type, float expected)
    {
        var control = root.Add<AnimatorContrl>();
        (control.mAnimator, control.mParamName, control.mType, control.iValue) = (root.Add<StateAnimator>(), "n", type, -1);
        control.mAnimator.Set("n", 3);
        root.Send("操作");
        Assert.Equal(expected, control.mAnimator.Get("n"));
    }

    [Theory]
    [InlineData("a, 0, 3")]
    [InlineData("a, x, 3, loop")]
    [InlineData("a, 0, 3, loop, 5")]
    public void A_list_of_clips_is_read_up_to_its_first_malformed_line(string bad)
    {
        var file = Path.Combine(App.DataFolder, "clips.txt");
        Assert.False(PlayerActConfig.Instance.ReadConfig(file, out _));
        // Comments and blank lines are skipped. After the mode come pairs of frame and function;
        // closed brackets yield one parameter even when empty, unclosed ones yield none.
        File.WriteAllText(file, $"// clips\n\nrun, 0, 30, loop // fast\nshoot,0,40,once,12,Go,35,Say(hi),36,Empty(),37,Open(x\n{bad}\nlate,0,1,once");
        // The bad line ends the reading, so late is missing, but the clips before it are kept and
        // the result is still true.
        Assert.True(PlayerActConfig.Instance.ReadConfig(file, out var clips));
        Assert.Equal(["run 30 Loop", "shoot 40 Once"], clips.Select(clip => $"{clip.name} {clip.endFrame} {clip.wrapMode}".Replace("Clamp", "Once")));
        Assert.Equal([(12, "Go", "", 0), (35, "Say", "hi", 1), (36, "Empty", "", 1), (37, "Open", "", 0)],
            clips[1].animEvents.Select(key => (key.keyFrame, key.eventFunctionName, key.stringParameter, key.paramCnt)));
        Assert.Equal($"Error: Invalid animConfig format: {bad}", Lines[^1]);
    }
}
