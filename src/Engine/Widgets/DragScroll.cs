namespace Courtlark.Engine;

/// <summary>On a widget within a scroll view: a finger on it moves the view.</summary>
public sealed class DragScroll : Component, IFingered
{
    ScrollView? held;

    public bool Pressed { get; private set; }

    void IFingered.Press(Finger finger, bool down)
    {
        Pressed = down;
        if (down)
        {
            held = Object.GetAbove<ScrollView>();
            held?.Hold(true);
        }
        else if (!finger.IsDragging)
            held?.Hold(false);
    }

    void IFingered.Drag(Finger finger) => held?.DragBy(finger);
    void IFingered.DragEnd(Finger finger) => held?.LetGo();

    protected override void OnDisabled()
    {
        held?.Hold(false);
        (held, Pressed) = (null, false);
    }
}
