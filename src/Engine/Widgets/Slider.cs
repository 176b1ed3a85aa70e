using System.Numerics;

namespace Courtlark.Engine;

/// <summary>A value from 0 to 1: set by a finger, if the object has a hit box; shown by the bar. Upright when it is higher than wide.</summary>
public sealed class Slider : Component, IFingered
{
    bool isFollowing;

    [Setting]
    public float Value
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, 1);
            var changes = field != value;
            field = value;
            Show();
            if (changes && Running && !isFollowing)
                Changed?.Invoke(value);
        }
    }

    /// <summary>Filled by the value; on a scroll bar it is the grip.</summary>
    [Setting] public Widget? Bar { get; set; }
    public Action<float>? Changed { get; set; }

    /// <summary>How much of the content a scroll bar's view shows; 0: no scroll bar.</summary>
    internal float Grip { get; private set; }

    /// <summary>Shows where a scroll view is, without reporting a change.</summary>
    internal void Follow(float value, float grip)
    {
        Grip = grip;
        isFollowing = true;
        Value = value;
        isFollowing = false;
    }

    protected override void OnCreated() => Show();

    void IFingered.Press(Finger finger, bool down)
    {
        if (down)
            Take(finger.Position);
    }

    void IFingered.Drag(Finger finger) => Take(finger.Position);

    void Take(Vector2 screenPoint)
    {
        if (EventCamera.Current is not { } camera || Object.Get<Widget>() is not { } widget)
            return;
        var there = Object.FromWorld(camera.ToPlane(screenPoint));
        var area = widget.Area;
        var isUpright = area.Height > area.Width;
        var part = isUpright ? (there.Y - area.Y) / area.Height : (there.X - area.X) / area.Width;
        // The finger holds the middle of a grip; scroll bars count from the top.
        if (Grip > 0)
            part = ((isUpright ? 1 - part : part) - Grip / 2) / MathF.Max(1 - Grip, 0.001f);
        Value = part;
    }

    void Show()
    {
        if (Bar == null)
            return;
        if (Grip > 0 && Object.Get<Widget>() is { } widget)
            PlaceGrip(Bar, widget.Area);
        else if (Bar is Shape shape)
            shape.Amount = Value;
        else if (Bar is Sprite sprite)
        {
            if (sprite.Fill == Fill.Whole)
                sprite.Fill = Fill.Across;
            sprite.Amount = Value;
        }
    }

    void PlaceGrip(Widget bar, Rect area)
    {
        (bar as Shape)?.Amount = 1;
        var place = bar.Object.LocalPosition;
        var pivot = bar.Pivot.Part();
        if (area.Height > area.Width)
        {
            bar.Height = (int)(area.Height * Grip);
            place.Y = area.Top - (area.Height - bar.Height) * Value - bar.Height * (1 - pivot.Y);
        }
        else
        {
            bar.Width = (int)(area.Width * Grip);
            place.X = area.X + (area.Width - bar.Width) * Value + bar.Width * pivot.X;
        }
        if (bar.Object.LocalPosition != place)
            bar.Object.LocalPosition = place;
    }
}
