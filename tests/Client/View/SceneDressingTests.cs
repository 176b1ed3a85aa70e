/*
 * Checks what dresses a match scene: advertising boards, optional effects, triggers and objects
 * that appear late. The first two tests put rows for a test scene straight into the config
 * singletons, then let SceneDynamicADLoadManager apply them to objects found by name, so the rows
 * must be there before that call. The others set up a component and step the engine.
 */
namespace Courtlark.Client.Tests;

public sealed class SceneDressingTests : ClientTest
{
    const string SCENE = "Test";

    public SceneDressingTests() => UseShippedTables();

    [Fact]
    public void Boards_that_are_on_get_their_picture_and_the_others_go()
    {
        SceneObject root = new("adRoot");
        var template = Assets.Load<SceneObject>("Object/Board")!;
        var (shown, hidden) = (template.Copy(root), template.Copy(root));
        (shown.Name, hidden.Name) = ("Shown", "Hidden");
        GameSystem.Instance.SceneDynamicADConfig.configs[SCENE] = new()
        {
            ADs = [new() { node = "Missing", flag = true }, new() { node = "adRoot/Shown", texture = "cup", flag = true }, new() { node = "Hidden", texture = "radio" }],
        };

        SceneDynamicADLoadManager.Instance.LoadAD(SCENE);

        Assert.Equal((true, false), (shown.Active, hidden.Active));
        Assert.Equal("cup", shown.Get<MeshRenderer>()!.SharedMaterial!.MainTexture?.Name);
        // Both boards are copies of one template, so this also fails if the picture was put on a
        // material they share.
        Assert.Null(hidden.Get<MeshRenderer>()!.SharedMaterial!.MainTexture);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Effects_go_or_stand_still_only_when_they_are_switched_off(bool enabled)
    {
        SceneObject sparks = new("Sparks"), flags = new("Flags");
        new SceneObject("Cloth", flags).Add<StateAnimator>();
        GameSystem.Instance.MatchEffectConfig.matchEffectByScene[SCENE] = new() { Effects = [(1, ""), (3, "Sparks"), (2, "Flags")] };
        LuaHelper.MatchSceneEffectEnable = enabled;

        SceneDynamicADLoadManager.Instance.InitSceneEffect(SCENE);
        Step();

        // Switched off, number 3 destroys the object, while number 2 keeps it and takes the
        // animator below it. The locals still hold their references, so the comparison with null
        // relies on an operator that reports destroyed objects.
        Assert.Equal((enabled, true, enabled), (sparks != null, flags != null, flags!.GetBelow<StateAnimator>() != null));
    }

    [Theory]
    [InlineData(false, false, 2)]
    [InlineData(true, false, 1)]
    [InlineData(false, true, 1)]
    public void A_trigger_calls_back_until_it_has_served(bool oneShot, bool served, int calls)
    {
        SceneObject spot = new("Spot");
        spot.Add<HitBox>().Size = Vector3.One;
        var trigger = spot.Add<SceneTrigger>();
        // The callback counts its calls and answers with served: true makes the trigger's object
        // go, whereas oneShot ends the calls but leaves the object.
        var called = 0;
        (trigger.oneShot, trigger.onTrigger) = (oneShot, (_, _) => ++called > 0 && served);
        for (var visitor = 0; visitor < 2; visitor++)
        {
            new SceneObject("Visitor").Add<HitBox>().Size = Vector3.One;
            Step(3);
        }
        Assert.Equal((calls, served), (called, spot == null));
    }

    [Fact]
    public void A_delayed_object_comes_back_with_all_below_it()
    {
        SceneObject late = new("Late"), part = new("Part", late) { Active = false };
        late.Add<Delay>().delayTime = 0.5f;
        // 0.4 s is before the delay of 0.5 s, and 0.7 s in all is after it. The part was itself
        // switched off and must be on as well.
        Step(4, 0.1f);
        Assert.False(late.Active);
        Step(3, 0.1f);
        Assert.True(part.ActiveInScene);
    }
}
