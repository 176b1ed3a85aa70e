namespace Courtlark.Engine.Tests;

public sealed class SceneObjectTests : EngineTest
{
    [Fact]
    public void A_destroyed_object_is_null_and_bears_every_call()
    {
        var parent = new SceneObject("parent");
        var child = new SceneObject("child", parent);
        var label = child.Add<Label>();
        parent.Destroy();
        Assert.False(IsNull(parent));
        Step();
        Assert.True(IsNull(parent) && IsNull(child) && IsNull(label));
        child.Active = false;
        child.Parent = new("other");
        child.Position += Vector3.One;
        Assert.True(IsNull(child.Add<Label>()));
        Assert.Null(child.Get<Label>());
        Assert.Null(parent.Find("child"));
        child.Send("Nothing");
        child.DestroyNow();
        label.Enabled = true;
        label.After(0, () => throw new InvalidOperationException());
        Step(2);
        Assert.Empty(Scenes.Find("other")!.Children);
    }

    [Fact]
    public void Another_parent_keeps_the_local_placement_unless_asked_otherwise()
    {
        var bus = new SceneObject("bus") { Position = new(10, 0, 0), Rotation = Turn.By(0, 90, 0), Scale = new(2) };
        var player = new SceneObject("player") { Position = new(1, 0, 3), Scale = new(1, 3, 1) };
        player.Parent = bus;
        Near(new(1, 0, 3), player.LocalPosition);
        Near(new(16, 0, -2), player.Position);
        Near(new(1, 0, 0), player.Forward);

        player.SetParent(null, keepWorld: true);
        Near(new(16, 0, -2), player.Position);
        Near(new(0, 90, 0), player.LocalAngles);
        Near(new(2, 6, 2), player.Scale);

        player.SetParent(bus, keepWorld: true);
        Near(new(1, 0, 3), player.LocalPosition);
        Near(new(1, 3, 1), player.Scale);
        bus.Position = new(0, 0, 5);
        Near(new(6, 0, 3), player.Position);
        Near(new(1, 0, 0), player.FromWorld(player.Position + new Vector3(0, 0, -2)));

        bus.Parent = player;
        Assert.Null(bus.Parent);
        Assert.Equal(["Error: 'bus' cannot be put under 'bus/player', which is below it"], Lines);
    }

    [Theory]
    [InlineData(0, 0, 0)]
    [InlineData(30, 270, 10)]
    [InlineData(330, 45, 200)]
    [InlineData(90, 20, 0)]
    public void Angles_come_back_as_they_were_set(float x, float y, float z)
    {
        var thing = new SceneObject { LocalAngles = new(x, y, z) };
        Near(new(x, y, z), thing.LocalAngles);
        var about = Turn.About(Vector3.UnitY, y) * Turn.About(Vector3.UnitX, x) * Turn.About(Vector3.UnitZ, z);
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(about, thing.Rotation)), 1e-4f);
        Near(thing.Forward, Vector3.Transform(Vector3.UnitZ, Turn.Look(thing.Forward)));
    }

    [Fact]
    public void What_a_template_must_hold_is_named_when_it_is_missing()
    {
        var screen = new SceneObject("screen");
        new SceneObject("Window", screen);
        screen.Need<Label>("Window/Title").Text = "bears it";
        screen.Need<Label>("Window").Text = "bears it";
        screen.Need("Mask").Active = false;
        Assert.Equal(
        [
            "Error: 'screen' needs an object 'Window/Title' with a component Label; it has Window",
            "Error: 'screen/Window' needs a component Label; it has nothing",
            "Error: 'screen' needs an object 'Mask'; it has Window",
        ], Lines);
        Assert.Single(screen.Children);
    }

    [Fact]
    public void A_loop_over_children_may_move_and_destroy_them()
    {
        var list = new SceneObject("list");
        for (var i = 0; i < 5; i++)
            new SceneObject($"{i}", list);
        list.Children[3].Index = 0;
        Assert.Equal("3 0 1 2 4", string.Join(' ', list.Children.Select(child => child.Name)));
        foreach (var child in list.Children)
            child.Index = 9;
        Assert.Equal("3 0 1 2 4", string.Join(' ', list.Children.Select(child => child.Name)));
        foreach (var child in list.Children)
            if (child.Name != "1")
                child.DestroyNow();
        Assert.Equal("1", Assert.Single(list.Children).Name);
    }

    [Fact]
    public void A_message_reaches_whoever_has_the_method()
    {
        var player = new SceneObject("player");
        player.Add<Label>();
        var hears = player.Add<Hears>();
        player.Send("OnGround");
        player.Send("OnStep", "2.5");
        player.Send("OnStep", 4f);
        Assert.Equal(["ground", "2.5", "4"], hears.Heard);
    }

    static bool IsNull(EngineObject thing) => thing == null;

    static void Near(Vector3 expected, Vector3 actual) =>
        Assert.True(Vector3.Distance(expected, actual) < 1e-3f, $"expected {expected}, got {actual}");

    class Hears : Component
    {
        public readonly List<string> Heard = [];
        void OnGround() => Heard.Add("ground");
        protected void OnStep(float strength) => Heard.Add(FormattableString.Invariant($"{strength}"));
    }
}
