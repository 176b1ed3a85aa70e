namespace Courtlark.Engine.Tests;

public sealed class PopupTests : InterfaceTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(0)]
    public void The_popup_opens_closes_and_calls_back_also_while_paused(float timeScale)
    {
        var behind = Make<Shape>(Screen, 0, 0, 2000, 2000, "behind").Object;
        behind.Add<HitBox>();
        List<string> clicks = [];
        behind.On.Click = who => clicks.Add(who.Name);
        Clock.Scale = timeScale;

        var popup = Assets.Load<SceneObject>("Prefab/GUI/PopupMessage")!.Copy(Screen);
        popup.Need("Window/Cancel").On.Click += who => clicks.Add(who.Name);
        Step();
        Tap(-400, 200);
        Tap(130, -90);
        Assert.Equal(["Cancel"], clicks);
        Assert.False(popup.Need("Mask").Active);
        Assert.True(popup != null);
        Step(10);
        Assert.True(popup == null);
        Tap(130, -90);
        Assert.Equal(["Cancel", "behind"], clicks);
        Assert.Empty(Lines);
    }
}
