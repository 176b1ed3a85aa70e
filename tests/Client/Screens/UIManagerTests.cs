/*
 * Checks UIManager: design height and prefab paths, depths of panels and widgets, the stack of
 * forms, the clearing of screens and the wait overlay. The constructor needs a client in
 * GameSystem before it builds the UI root, and Dispose takes that client away again because
 * GameSystem is shared. The helpers place forms and panels under the base panel, where the
 * manager's methods work on them.
 */
namespace Courtlark.Client.Tests;

public sealed class UIManagerTests : ClientTest
{
    readonly UIManager screens;

    public UIManagerTests()
    {
        GameSystem.Instance.mClient = new();
        screens = UIManager.Instance!;
        screens.CreateUIRoot(false);
    }

    public override void Dispose()
    {
        GameSystem.Instance.mClient = null;
        base.Dispose();
    }

    /// <summary>
    /// Writes each change as old&gt;new with a dash for no form, so "-&gt;a" means that a became
    /// active when nothing was.
    /// </summary>
    sealed class Notes : FormChangeListener
    {
        public readonly List<string> Changes = [];
        public void OnActiveFormChanged(ActiveFormChangedEvent change) => Changes.Add($"{change.old?.Name ?? "-"}>{change.active?.Name ?? "-"}");
    }

    UIForm MakeForm(string name)
    {
        var form = new SceneObject(name, screens.m_uiRootBasePanel);
        form.Add<Panel>();
        return form.Add<UIForm>();
    }

    Panel MakePanel(int depth)
    {
        var panel = new SceneObject($"{depth}", screens.m_uiRootBasePanel).Add<Panel>();
        panel.Depth = depth;
        return panel;
    }

    /// <summary>
    /// At 1920 by 1200 a height of 800 makes the width 1280. Keeping that width at 1024 by 768
    /// would take 960, but the height stops at 840; on the wide screen it stays at 720.
    /// </summary>
    [Theory]
    [InlineData(2340, 1080, 720)]
    [InlineData(1920, 1200, 800)]
    [InlineData(1024, 768, 840)]
    public void A_squarer_screen_shows_more_above_and_below(int width, int height, int units) => Assert.Equal(units, UIManager.HeightFor(width, height));

    /// <summary>
    /// A bare name goes under Prefab/GUI and one in Items under Prefab. A path that already
    /// contains Prefab/GUI is kept, while Prefab alone does not count, so Prefab/Star gets the
    /// whole prefix.
    /// </summary>
    [Theory]
    [InlineData("UIHall", "Prefab/GUI/UIHall")]
    [InlineData("Items/Star", "Prefab/Items/Star")]
    [InlineData("My/Prefab/GUI/Star", "My/Prefab/GUI/Star")]
    [InlineData("Prefab/Star", "Prefab/GUI/Prefab/Star")]
    public void Screens_are_looked_for_where_they_belong(string path, string full) => Assert.Equal(full, UIManager.PathOf(path));

    [Fact]
    public void Panels_lie_close_together_in_their_order()
    {
        var panels = new[] { 3, 3, 7, 10 }.Select(MakePanel).ToArray();
        foreach (var panel in panels)
            screens.RegisterPanel(panel);
        screens.NormalizePanelDepths();
        // Equal depths stay equal and gaps close: 3, 3, 7, 10 become 0, 0, 1, 2.
        Assert.Equal([0, 0, 1, 2], panels.Select(panel => panel.Depth));
        screens.BringPanelForward(panels[0].Object);
        // The raised panel gets the highest depth plus one, leaving a gap at 0 only if no other
        // panel is there.
        Assert.Equal([3, 0, 1, 2], panels.Select(panel => panel.Depth));
        panels[1].Object.DestroyNow();
        // The destroyed panel no longer counts, so the remaining depths 1, 2 and 3 move down to 0,
        // 1 and 2.
        screens.NormalizePanelDepths();
        Assert.Equal((2, 0, 1), (panels[0].Depth, panels[2].Depth, panels[3].Depth));
    }

    [Fact]
    public void A_widget_is_lifted_over_its_panel_but_not_out_of_it()
    {
        var panel = MakePanel(0).Object;
        var widgets = new[] { 5, 5, 9 }.Select(depth =>
        {
            var widget = new SceneObject("w", panel).Add<Widget>();
            widget.Depth = depth;
            return widget;
        }).ToArray();
        // This widget belongs to a nested panel, so its depth of 77 must not affect the order in
        // the outer one.
        new SceneObject("other", panel).Add<Panel>().Object.Add<Widget>().Depth = 77;
        screens.BringWidgetForward(widgets[0].Object);
        // The other two keep their order at 0 and 1, and the raised widget goes on top at 2.
        Assert.Equal([2, 0, 1], widgets.Select(widget => widget.Depth));
        screens.BringWidgetForward(panel);
        Assert.Contains(Lines, line => line.StartsWith("Error: UIManager.BringWidgetForward"));
        Assert.Equal((0, 0), (screens.GetMinDepth(panel), screens.GetMinDepth(new("empty"))));
    }

    [Fact]
    public void The_top_form_is_active_and_the_one_below_comes_back()
    {
        var notes = new Notes();
        screens.AddFormChangeListener(notes);
        UIForm a = MakeForm("a"), b = MakeForm("b"), modal = MakeForm("modal");
        // Hiding a form that was never shown must not be noted as a change.
        screens.HideUIForm(a, UIForm.ShowHideDirection.none);
        screens.ShowUIForm(a, UIForm.ShowHideDirection.none);
        screens.ShowUIForm(b, UIForm.ShowHideDirection.none);
        Assert.False(a.Object.Active);
        screens.ShowUIFormModal(modal, UIForm.ShowHideDirection.none);
        // b is hidden beneath the modal form: a comes back into view at once, but the modal stays
        // the active form, so no change is noted until it is hidden too.
        screens.HideUIForm(b, UIForm.ShowHideDirection.none);
        Assert.True(a.Object.Active);
        screens.HideUIForm(modal, UIForm.ShowHideDirection.none);
        Assert.Equal(["->a", "a>b", "b>modal", "modal>a"], notes.Changes);

        screens.HideAllNonModal();
        // Clicks are still blocked after 0.05 seconds and free again after 0.11.
        screens.OnUpdate(0.05f);
        Assert.True(screens.IsBlockingClick);
        screens.OnUpdate(0.06f);
        Assert.False(screens.IsBlockingClick);
    }

    [Fact]
    public void A_form_rolls_in_from_its_side_and_is_off_once_it_has_rolled_out()
    {
        var form = MakeForm("form").Object;
        form.Add<ClipPlayer>();
        screens.ShowUIForm(form.Get<UIForm>()!, UIForm.ShowHideDirection.right);
        Step();
        Assert.True(form.LocalPosition.X > 600);
        Step(20);
        Assert.Equal(0, form.LocalPosition.X, 1f);
        screens.HideUIForm(form.Get<UIForm>()!, UIForm.ShowHideDirection.left);
        Step(20);
        // The form has left the picture to the left but is still active; it is switched off only
        // some frames later.
        Assert.True(form.Active && form.LocalPosition.X < -600);
        Step(40);
        Assert.False(form.Active);
    }

    [Fact]
    public void Screens_go_and_what_crosses_scenes_stays()
    {
        var screen = screens.CreateUI("Prefab/GUI/Items/HallAttribute");
        Assert.NotNull(screen);
        // The tag alone saves this object; it lies under the same base panel as the screen that is
        // destroyed.
        var kept = new SceneObject("kept", screens.m_uiRootBasePanel) { Tag = "CrossScene" };
        screens.DestroyBasePanelObjects();
        Assert.True(screen == null && kept != null && screens.m_uiRootBasePanel != null && screens.m_uiCamera != null);
        Assert.Null(screens.ShowUI(UILayers.Hall));
        Assert.Null(screens.CreateUI("NoSuchScreen"));
        Assert.Contains("Error: create ui 【NoSuchScreen】 faild!", Lines);
    }

    [Fact]
    public void A_wait_shuts_fingers_out_at_once_and_darkens_later()
    {
        var wait = screens.m_uiWait!;
        SceneObject mask = wait.Object.Need("Mask"), ball = wait.Object.Need("Loading_Number");
        wait.ShowWait(true, 0, 2);
        // The second call arrives while the first wait is running. The wait must still end within
        // the 110 frames below, with a single warning.
        wait.ShowWait(true, 0, 100);
        Assert.True(mask.Active && !ball.Active && screens.IsReconnecting);
        Step(30);
        Assert.True(ball.Active);
        Step(80);
        Assert.False(mask.Active || ball.Active || wait.m_bWaiting);
        Assert.Single(Lines, "Warning: UIWait wait time out");

        // Stopping must reset the delay of the darkening. The ball was visible after 30 frames
        // above, but here 20 frames before the stop and 10 after it do not add up; it needs the
        // further 20.
        wait.ShowWait(true, 0, -1);
        Step(20);
        wait.StopWait();
        wait.ShowWait(true, 0, -1);
        Step(10);
        Assert.False(ball.Active);
        Step(20);
        Assert.True(ball.Active);
    }
}
