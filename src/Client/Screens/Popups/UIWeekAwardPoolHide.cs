namespace Courtlark.Client;

/// <summary>Closes a popup, through its script, when somebody taps beside it.</summary>
public sealed class UIWeekAwardPoolHide : Component
{
    LuaComponent? lua;
    Widget? widget;

    protected override void OnStarted()
    {
        lua = Object.Get<LuaComponent>();
        widget = Object.Get<Widget>("Widget");
    }

    protected override void OnFrame()
    {
        if (Input.Touches is [{ Phase: TouchPhase.Ended } touch, ..] && IsOutside(touch.Position) && lua?.table is { } table)
            (table["OnHide"] as LuaFunction)?.Call(table);
    }

    bool IsOutside(Vector2 place)
    {
        if (widget == null || UIManager.Instance?.m_uiCamera?.Object.Get<Camera>() is not { } camera)
            return false;
        var view = camera.WorldToView(widget.Object.Position);
        return Math.Abs(place.X - view.X * camera.PixelWidth) > widget.Width / 2 || Math.Abs(place.Y - view.Y * camera.PixelHeight) > widget.Height / 2;
    }
}
