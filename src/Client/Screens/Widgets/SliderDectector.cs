namespace Courtlark.Client;

/// <summary>Tells a screen of horizontal swipes: to the right once for each length, to the left at every move beyond it.</summary>
public sealed class SliderDectector : Component
{
    public delegate void LeftDlg();
    public delegate void RightDlg();

    /// <summary>The length of a swipe, in pixels.</summary>
    [Setting] public int adjust = 200;
    public LeftDlg? leftDlg;
    public RightDlg? rightDlg;

    Vector2 first;

    protected override void OnFrame()
    {
        if (Input.Touches is not [var touch, ..])
            return;
        if (touch.Phase == TouchPhase.Began)
            first = touch.Position;
        if (touch.Phase != TouchPhase.Moved)
            return;
        var second = touch.Position;
        if (first.X - second.X > adjust)
            leftDlg?.Invoke();
        if (second.X - first.X > adjust)
        {
            rightDlg?.Invoke();
            first = second;
        }
    }
}
