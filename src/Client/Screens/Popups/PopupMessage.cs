namespace Courtlark.Client;

/// <summary>A message box with OK and Cancel. A new one destroys the previous one.</summary>
public sealed class PopupMessage : Component
{
    /// <summary>The tweens of this group close a window.</summary>
    const int CLOSING = 2;

    static PopupMessage? _instance;

    SceneObject _mask = null!, _ok = null!, _cancel = null!, _close = null!;
    Label _title = null!, _message = null!, _ok_label = null!, _cancel_label = null!;

    public string message
    {
        get => _message.Text;
        set => _message.Text = value;
    }

    public Action<SceneObject>? onOKClick { set => _ok.On.Click += value; }

    /// <summary>Also bound to the close button.</summary>
    public Action<SceneObject>? onCancelClick
    {
        set
        {
            _cancel.On.Click += value;
            _close.On.Click += value;
        }
    }

    public string okLabel { set => _ok_label.Text = value; }

    /// <summary>An empty text hides the cancel and close buttons.</summary>
    public string cancelLabel
    {
        set
        {
            if (value == "")
                HideCancelButton();
            _cancel_label.Text = value;
        }
    }

    protected override void OnCreated()
    {
        if (_instance != null)
            _instance.Object.Destroy();
        _instance = this;
        _mask = Object.Need("Mask");
        _title = Object.Need<Label>("Window/Title");
        _message = Object.Need<Label>("Window/Message");
        _close = Object.Need("Window/Close");
        _ok = Object.Need("Window/OK");
        _ok_label = _ok.Need<Label>("Text");
        _cancel = Object.Need("Window/Cancel");
        _cancel_label = _cancel.Need<Label>("Text");
        foreach (var button in (SceneObject[])[_ok, _cancel, _close])
            button.On.Click += OnClose;
    }

    public void HideCancelButton()
    {
        _cancel.Active = false;
        _close.Active = false;
        if (_ok.Get<Widget>() is { } widget)
            widget.Left = widget.Right = default;
        _ok.LocalPosition = _ok.LocalPosition with { X = 0 };
    }

    public void OnClose(SceneObject button)
    {
        _mask.Active = false;
        if (Object.AllBelow<Tween>().Find(tween => tween.Group == CLOSING) is not { } closing)
            return;
        closing.Finished += Object.Destroy;
        closing.Play();
    }
}
