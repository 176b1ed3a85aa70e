namespace Courtlark.Client;

/// <summary>The tutorials' highlight on a button of the controller.</summary>
static class TapHighlight
{
    const string NAME = "TapEffect(Clone)";
    const int DEPTH = 1000;

    /// <summary>The button's highlight; it is made from the template unless the button has one.</summary>
    public static SceneObject? Show(SceneObject button, SceneObject? template, bool showArrow)
    {
        if (button.Find(NAME) is { } shown)
            return shown;
        if (template?.Copy(button) is not { } effect)
            return null;
        if (effect.Get<Widget>() is { } frame)
            (frame.Left, frame.Right, frame.Bottom, frame.Top) = (new(button, 0), new(button, 1), new(button, 0), new(button, 1));
        effect.Find("Finger")?.Active = false;
        effect.Find("Up")?.Active = showArrow;
        DepthOrder.RaiseWidgets(effect, DEPTH);
        return effect;
    }

    public static void Remove(SceneObject button) => button.Find(NAME)?.DestroyNow();

    /// <summary>The controller is pooled: the next match must get it without highlights.</summary>
    public static void RemoveAll(UController controller)
    {
        foreach (var button in controller.m_btns)
            if (button.btn?.Object is { } widget)
                Remove(widget);
    }
}
