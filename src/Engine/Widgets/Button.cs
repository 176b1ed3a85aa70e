namespace Courtlark.Engine;

/// <summary>Looks pressed while a finger is on it, and faint while it is disabled.</summary>
public sealed class Button : Component, IFingered
{
    public Action? Clicked { get; set; }

    /// <summary>Also set by whoever presses it with a key.</summary>
    public bool Pressed
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Show();
        }
    }

    /// <summary>The image of its sprite; unset: as the template has it.</summary>
    [Setting]
    public string NormalImage
    {
        get;
        set
        {
            field = value ?? "";
            if (field.Length > 0 && Object?.GetBelow<Sprite>(true) is { } sprite)
                sprite.Image = field;
        }
    } = "";

    /// <summary>Tints for all its widgets: while it is pressed, and while it is disabled.</summary>
    [Setting] public Color DownColor { get; set; } = Color.Bytes(196, 190, 214);
    [Setting] public Color OffColor { get; set; } = Color.Bytes(150, 146, 166, 150);

    /// <summary>Back to the normal look at once.</summary>
    public void ShowNormal()
    {
        Pressed = false;
        Show();
    }

    protected override void OnEnabled()
    {
        NormalImage = NormalImage;
        Show();
    }

    protected override void OnDisabled()
    {
        Pressed = false;
        Show();
    }

    void IFingered.Press(Finger finger, bool down) => Pressed = down;

    /// <summary>Scrolling a list by its buttons doesn't press them.</summary>
    void IFingered.Drag(Finger finger) => Pressed &= finger.MayClick;
    void IFingered.Click(Finger finger) => Clicked?.Invoke();

    void Show() => Tint(Object, !Enabled ? OffColor : Pressed ? DownColor : Color.White);

    static void Tint(SceneObject at, Color color)
    {
        foreach (var component in at.Components)
            if (component is Widget widget)
                widget.Tint = color;
        foreach (var child in at.Children)
            Tint(child, color);
    }
}
