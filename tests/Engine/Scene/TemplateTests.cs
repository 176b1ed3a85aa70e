namespace Courtlark.Engine.Tests;

public sealed class TemplateTests : EngineTest
{
    [Fact]
    public void The_message_box_is_read_copied_and_closed()
    {
        var template = Assets.Load<SceneObject>("prefab/gui/popupmessage");
        Assert.NotNull(template);
        Assert.False(template.ActiveInScene);
        Assert.Null(PopupMessage.Instance);

        var parent = new SceneObject("UIRoot");
        var popup = template.Copy(parent);
        Assert.Same(popup, PopupMessage.Instance!.Object);
        Assert.Equal("PopupMessage(Clone)", popup.Name);
        Assert.Equal(Layers.Number("GUI"), popup.Find("Window/OK/Text")!.Layer);
        Assert.Equal(new Vector3(-130, -90, 0), popup.Find("Window/OK")!.LocalPosition);

        var window = popup.Get<Shape>("Window")!;
        Assert.Equal((560, 300, 18f, .12f, Color.Parse("#17132EE0")), (window.Width, window.Height, window.Radius, window.Slant, window.Color));
        Assert.Equal(new Vector3(.9f), popup.Get<ScaleTween>("Window")!.To);
        Assert.Equal(Overflow.Wrap, popup.Get<Label>("Window/Message")!.Overflow);
        Assert.Equal(("OK", 24), (popup.Get<Label>("Window/OK/Text")!.Text, popup.Get<Label>("Window/OK/Text")!.Size));
        Assert.Equal("Button", popup.Get<Label>("Window/Cancel/Text")!.Text);
        Assert.Single(popup.Find("Window/OK")!.Children);

        // Edges point into the copy, not into the sleeping button.
        Assert.Equal(new Edge(popup.Find("Window/OK"), 1, -12), popup.Get<Label>("Window/OK/Text")!.Right);

        PopupMessage.Instance.OnClose(popup);
        Assert.False(popup.Find("Mask")!.Active);
        Assert.Empty(Lines);
    }

    [Fact]
    public void A_mistake_names_its_file_its_line_and_what_would_be_right()
    {
        var screen = Assets.Load<SceneObject>("Broken/Screen")!;
        Assert.Equal(
        [
            "Error: Broken/Screen.template line 3: 'there' stands alone: write name=value, and put names and texts with spaces between quotation marks",
            "Error: Broken/Screen.template line 5: there is no component 'Labl'; did you mean 'Label'?",
            "Error: Broken/Screen.template line 6: there is no template or model 'Kit/Buton'; did you mean 'Kit/Button'?",
            "Error: Broken/Screen.template line 7: 'Broken/Screen' cannot be used here: it could not be read, or it starts from this file itself",
            "Error: Broken/Screen.template line 8: there is no layer 'GIU'; content/Names.txt has Default, GUI, Player",
            "Error: Broken/Screen.template line 10: 'Other' stands beside 'Screen', but a template has one topmost object: indent the others below it",
            "Error: Broken/Screen.template line 4: Shape has no 'Radios'; it has Width, Height, Depth, Color, Alpha, Aspect, Pivot, Left, Right, Bottom, Top, Ring, Radius, Slant, Border, Shadow, Amount, ColorTo, Sideways, BorderColor, ShadowColor, Enabled",
            "Error: Broken/Screen.template line 9: Width is 'wide', but should be a whole number",
            "Error: Broken/Screen.template line 9: Pivot is 'Middle', but should be one of Center, Left, Right, Top, Bottom, TopLeft, TopRight, BottomLeft, BottomRight",
            "Error: Broken/Screen.template line 9: Left is '@Titel', but should be a link to an object of this template; there is no 'Titel'",
        ], Lines);
        Assert.Equal(300, screen.Get<Shape>("Box")!.Height);
        Assert.NotNull(screen.Get<MeshRenderer>("OK"));
        Assert.Equal(7, screen.Get<Shape>("Wrong")!.Depth);
        Lines.Clear();
        Assert.NotNull(Assets.Load<SceneObject>("Broken/Screen"));
        Assert.Empty(Lines);
    }

    [Fact]
    public void A_copy_takes_over_settings_and_its_inner_links()
    {
        var street = new SceneObject("street");
        var hoop = new SceneObject("hoop", street) { Active = false };
        var outside = new SceneObject("outside");
        var original = street.Add<Linked>();
        (original.Speed, original.Notes, original.Hidden) = (7, ["a", "b"], 5);
        (original.Hoop, original.Self, original.Outside) = (hoop, original, outside);
        original.Targets = [outside, hoop];
        original.Done = () => { };

        var copy = street.Copy().Get<Linked>()!;
        Assert.Equal((7, 0), (copy.Speed, copy.Hidden));
        Assert.Equal(original.Notes, copy.Notes);
        Assert.NotSame(original.Notes, copy.Notes);
        Assert.Same(copy.Object.Find("hoop"), copy.Hoop);
        Assert.Same(copy, copy.Self);
        Assert.Same(outside, copy.Outside);
        Assert.Equal([outside, copy.Hoop!], copy.Targets);
        Assert.Null(copy.Done);
        Assert.False(copy.Hoop!.Active);
    }

    sealed class Linked : Component
    {
        [Setting] public int Speed;
        [Setting] public string[] Notes = [];
        [Setting] public SceneObject? Hoop { get; set; }
        [Setting] public SceneObject? Outside { get; set; }
        [Setting] public Linked? Self;
        [Setting] public List<SceneObject> Targets = [];
        [Setting] public Action? Done;
        public int Hidden;
    }
}

/// <summary>The code beside the message box, as a screen of the client would have it.</summary>
public sealed class PopupMessage : Component
{
    SceneObject _mask = null!;
    Label _message = null!;

    public static PopupMessage? Instance { get; private set; }

    protected override void OnCreated()
    {
        if (Instance != null)
            Instance.Object.Destroy();
        Instance = this;
        _mask = Object.Need("Mask");
        _message = Object.Need<Label>("Window/Message");
        _message.Text = "Leave the match?";
        foreach (var button in (string[])["OK", "Cancel", "Close"])
            Object.Need($"Window/{button}").On.Click += OnClose;
    }

    public void OnClose(SceneObject button)
    {
        _mask.Active = false;
        if (Object.AllBelow<Tween>().Find(tween => tween.Group == 2) is not { } closing)
            return;
        closing.Finished += Object.Destroy;
        closing.Play();
    }

    protected override void OnDestroyed() => Instance = null;
}
