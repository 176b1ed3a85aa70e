using System.Numerics;

namespace Courtlark.Engine;

/// <summary>
/// Moves the content of its panel under the panel's clip. Thrown, it runs on; past an end it springs back.
/// It lives in real time, so lists also move while the game is paused.
/// </summary>
public sealed class ScrollView : Component, IFingered
{
    /// <summary>Exponential decay of the speed, per second: inside the content, and past an end.</summary>
    const float FRICTION = 3.2f, END_FRICTION = 24;

    /// <summary>Exponential decay of the overshoot while it springs back, per second.</summary>
    const float STIFFNESS = 14;

    /// <summary>Share of the finger's movement that counts past an end.</summary>
    const float RESISTANCE = 0.4f;

    /// <summary>A finger that has rested for this many seconds gives the list no momentum when it lifts.</summary>
    const float REST = 0.08f;
    const float WHEEL_WAY = 90, SLOWEST = 4;

    Panel? panel;
    Vector2 speed, moved;
    float movedFor;
    bool isHeld, isSettling, areBarsStale;

    [Setting] public bool Across { get; set; }
    [Setting] public bool Down { get; set; } = true;
    [Setting] public bool Momentum { get; set; } = true;
    [Setting] public bool Spring { get; set; } = true;

    /// <summary>Content that is moved past an end comes back.</summary>
    [Setting] public bool StaysInside { get; set; } = true;
    [Setting] public Slider? AcrossBar { get; set => Bind(ref field, value); }
    [Setting] public Slider? DownBar { get; set => Bind(ref field, value); }
    public Action? DragFinished { get; set; }

    /// <summary>The movement that would bring the content back inside.</summary>
    public Vector2 Overshoot => Areas.OfContent(Object) is { } content ? OvershootOf(content, Panel.Clear) : default;

    internal bool IsMoving => isHeld || isSettling || speed != default;

    Panel Panel => panel ??= Object.GetOrAdd<Panel>();

    /// <summary>Moves the content; the clip stays where it is.</summary>
    public void MoveBy(Vector3 way)
    {
        if (way == default)
            return;
        Object.LocalPosition += way;
        Panel.ClipOffset -= new Vector2(way.X, way.Y);
        ShowBars();
    }

    /// <summary>Scrolls to the start: left and up.</summary>
    public void Reset()
    {
        Halt();
        if (Areas.OfContent(Object) is not { } content)
            return;
        var view = Panel.Clear;
        MoveBy(new(Across ? view.X - content.X : 0, Down ? view.Top - content.Top : 0, 0));
        ShowBars();
    }

    /// <summary>After the content has changed: brings it inside and lets the bars know.</summary>
    public void Refresh()
    {
        if (StaysInside && !isHeld)
            MoveBy(new(Overshoot, 0));
        ShowBars();
    }

    /// <summary>Stops momentum and spring.</summary>
    public void Halt()
    {
        speed = default;
        isSettling = false;
    }

    /// <summary>Moves no further than it takes to show all of an object of its content.</summary>
    public void Reveal(SceneObject item)
    {
        if (Areas.Of(item, Object) is not { } area)
            return;
        Halt();
        var view = Panel.Clear;
        MoveBy(new(Across ? WayInto(view.X - area.X, view.Right - area.Right) : 0, Down ? WayInto(view.Y - area.Y, view.Top - area.Top) : 0, 0));

        static float WayInto(float toLow, float toHigh) => toHigh < 0 ? toHigh : MathF.Max(toLow, 0);
    }

    /// <summary>The bars follow late in the frame, when all content is in its place.</summary>
    internal void ContentChanged() => areBarsStale = true;

    internal bool Shows(Vector3 point) => Panel.Clipper == Panel && Panel.Shows(point);

    internal void Wheel(float turns)
    {
        speed += new Vector2(!Down && Across ? 1 : 0, Down ? -1 : 0) * turns * WHEEL_WAY * FRICTION;
        isSettling = true;
    }

    internal void Hold(bool held)
    {
        if (held)
            Halt();
        else if (isHeld)
            isSettling = true;
        isHeld = held;
        (moved, movedFor) = (default, 0);
    }

    internal void DragBy(Finger finger)
    {
        if (EventCamera.Current is not { } camera)
            return;
        finger.MayClick = false;
        Matrix4x4.Invert(Object.Parent?.ToWorld ?? Matrix4x4.Identity, out var fromWorld);
        var here = Vector3.TransformNormal(camera.ToPlane(finger.Position) - camera.ToPlane(finger.Position - finger.Way), fromWorld);
        var step = new Vector2(Across ? here.X : 0, Down ? here.Y : 0);
        var over = StaysInside ? Overshoot : default;
        // Past an end the content follows the finger only in part, or, without a spring, not at all.
        var give = Spring ? RESISTANCE : 0;
        step *= new Vector2(over.X * step.X < 0 ? give : 1, over.Y * step.Y < 0 ? give : 1);
        MoveBy(new(step, 0));
        moved += step;
        if (!Spring && StaysInside)
            MoveBy(new(Overshoot, 0));
    }

    internal void LetGo()
    {
        if (Momentum && movedFor > 0)
            speed = moved / movedFor;
        isHeld = false;
        isSettling = true;
        DragFinished?.Invoke();
    }

    protected override void OnEnabled() => ContentChanged();

    protected override void OnLateFrame()
    {
        if (areBarsStale)
            ShowBars();
        areBarsStale = false;
    }

    protected override void OnFrame()
    {
        var time = Clock.RealDelta;
        if (isHeld)
            Measure(time);
        if (isHeld || !isSettling || time <= 0)
            return;
        var over = StaysInside ? Overshoot : default;
        if (speed != default)
        {
            // The exact distance under friction, whatever the length of the frame.
            var loss = new Vector2(over.X != 0 ? END_FRICTION : FRICTION, over.Y != 0 ? END_FRICTION : FRICTION);
            var left = new Vector2(MathF.Exp(-loss.X * time), MathF.Exp(-loss.Y * time));
            MoveBy(new(speed * (Vector2.One - left) / loss, 0));
            speed *= left;
            if (speed.Length() < SLOWEST)
                speed = default;
            over = StaysInside ? Overshoot : default;
        }
        if (over.Length() > 0.5f)
            MoveBy(new(over * (Spring ? 1 - MathF.Exp(-STIFFNESS * time) : 1), 0));
        else
        {
            MoveBy(new(over, 0));
            isSettling = speed != default;
        }
    }

    void IFingered.Press(Finger finger, bool down)
    {
        if (down || !finger.IsDragging)
            Hold(down);
    }

    void IFingered.Drag(Finger finger) => DragBy(finger);
    void IFingered.DragEnd(Finger finger) => LetGo();

    /// <summary>Keeps only the movement of the last moments, for the speed when the finger lifts.</summary>
    void Measure(float time)
    {
        movedFor += time;
        if (movedFor <= REST)
            return;
        moved *= REST / movedFor;
        movedFor = REST;
    }

    /// <summary>Content that is smaller than the view keeps to its start: left and top.</summary>
    Vector2 OvershootOf(Rect content, Rect view)
    {
        var way = Vector2.Zero;
        if (Across)
            way.X = content.X > view.X || content.Width <= view.Width ? view.X - content.X : MathF.Max(view.Right - content.Right, 0);
        if (Down)
            way.Y = content.Top < view.Top || content.Height <= view.Height ? view.Top - content.Top : MathF.Min(view.Y - content.Y, 0);
        return way;
    }

    /// <summary>How much of the content is out of view.</summary>
    static Vector2 Hidden(Rect content, Rect view) =>
        Vector2.Max(new(content.Width - view.Width, content.Height - view.Height), default);

    void ShowBars()
    {
        if (AcrossBar is null && DownBar is null || Areas.OfContent(Object) is not { } content)
            return;
        var view = Panel.Clear;
        var hidden = Hidden(content, view);
        AcrossBar?.Follow((view.X - content.X) / MathF.Max(hidden.X, 1), GripOf(view.Width, content.Width));
        DownBar?.Follow((content.Top - view.Top) / MathF.Max(hidden.Y, 1), GripOf(view.Height, content.Height));

        static float GripOf(float seen, float all) => Math.Clamp(seen / MathF.Max(all, 1), 0.05f, 1);
    }

    void Bind(ref Slider? field, Slider? value)
    {
        field?.Changed -= FollowBars;
        field = value;
        field?.Changed += FollowBars;
    }

    void FollowBars(float changed)
    {
        if (Areas.OfContent(Object) is not { } content)
            return;
        Halt();
        var view = Panel.Clear;
        var hidden = Hidden(content, view);
        MoveBy(new(
            AcrossBar is null ? 0 : view.X - content.X - hidden.X * AcrossBar.Value,
            DownBar is null ? 0 : view.Top - content.Top + hidden.Y * DownBar.Value, 0));
    }
}
