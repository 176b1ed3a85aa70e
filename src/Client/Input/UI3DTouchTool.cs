namespace Courtlark.Client;

/// <summary>Tells of a hard press on its widget, on screens that measure pressure. Its owner calls <see cref="Trigger3DTouch"/> every frame.</summary>
public sealed class UI3DTouchTool : Component
{
    const float HARD_PRESSURE = 5;

    /// <summary>The widget is pressed, and this press has not fired yet.</summary>
    public bool IsStartPresCheck;
    public Action? On3DTouch;
    public Action? OnPressExit;

    protected override void OnCreated() => Object.On.Press += OnPress;

    void OnPress(SceneObject go, bool isDown)
    {
        IsStartPresCheck = isDown;
        if (!isDown)
            OnPressExit?.Invoke();
    }

    public void Trigger3DTouch()
    {
        if (!IsStartPresCheck || Input.Touches is not [{ Pressure: > HARD_PRESSURE }, ..] || On3DTouch == null)
            return;
        On3DTouch();
        IsStartPresCheck = false;
    }
}
