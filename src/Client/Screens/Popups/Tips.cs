namespace Courtlark.Client;

/// <summary>A tip that the next tap anywhere dismisses.</summary>
public sealed class UITips : Component
{
    static UITips? tip;

    protected override void OnStarted()
    {
        if (tip != null)
            tip.Object.Destroy();
        tip = this;
    }

    protected override void OnFrame()
    {
        if (tip == null)
            Object.Destroy();
        else if (Input.Touches is [{ Phase: TouchPhase.Ended }, ..])
        {
            tip.Object.Destroy();
            tip = null;
        }
    }
}

/// <summary>Shows a text in a copy of its own object, which fades out and is destroyed.</summary>
public sealed class Tip : Component
{
    public void Show(string text, SceneObject parent)
    {
        var copy = Object.Copy(parent);
        var label = copy.Need<Label>("TipLabel");
        label.Text = text;
        label.Object.Active = true;
        if (label.Object.Get<AlphaTween>() is not { } fade)
            return;
        fade.Finished = copy.Destroy;
        fade.Restart();
    }
}

/// <summary>Fades and is gone after two seconds.</summary>
public sealed class TipWithTween : Component
{
    const float LIFE = 2;

    Label _title = null!, _message = null!;

    public string message
    {
        get => _message.Text;
        set => _message.Text = value;
    }

    protected override void OnCreated()
    {
        _title = Object.Need<Label>("Title");
        _message = Object.Need<Label>("Info");
        message = CommonFunction.GetConstString("STORE_BUY_GOODS_GOLD_NOT_ENOUGH");
        Object.GetBelow<AlphaTween>()?.Restart();
        After(LIFE, Object.Destroy, real: true);
    }
}
