using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Finds what fingers touch; it sits beside the interface's camera. While it is disabled, fingers touch nothing.</summary>
public sealed class EventCamera : Component
{
    static EventCamera? current;

    /// <summary>Also while it is disabled.</summary>
    public static EventCamera? Current => current != null ? current : null;

    /// <summary>Otherwise only one finger at a time counts.</summary>
    [Setting] public bool MultiTouch { get; set; }

    internal Camera? Camera => Object.Get<Camera>();

    /// <summary>The topmost box at a point of the window, in pixels from the lower left corner.</summary>
    public HitBox? Hit(Vector2 screenPoint)
    {
        if (Camera is not { } camera)
            return null;
        HitBox? top = null;
        HitRank best = default;
        foreach (var box in HitBoxes.All)
        {
            if ((camera.Sees & 1 << box.Object.Layer) == 0 || !box.IsHit(camera, screenPoint))
                continue;
            var rank = HitRank.Of(box);
            if (top is not null && rank.CompareTo(best) < 0)
                continue;
            (top, best) = (box, rank);
        }
        return top;
    }

    /// <summary>Where a point of the window lies on the plane of the interface, in the world.</summary>
    public Vector3 ToPlane(Vector2 screenPoint)
    {
        if (Camera is not { } camera)
            return default;
        var plane = Object.GetAbove<InterfaceRoot>()?.Object ?? Object;
        var (from, way) = camera.RayThrough(screenPoint);
        var slope = Vector3.Dot(way, plane.Forward);
        return MathF.Abs(slope) < 1e-6f ? from : from + way * (Vector3.Dot(plane.Position - from, plane.Forward) / slope);
    }

    internal override void JoinArea() => current = this;
}

/// <summary>Which of two boxes lies above the other.</summary>
readonly record struct HitRank(int SortingOrder, int Panel, int Sheet, int Widget, int TreeIndex) : IComparable<HitRank>
{
    public static HitRank Of(HitBox box)
    {
        var panel = box.Object.GetAbove<Panel>();
        var widget = box.Object.Get<Widget>() ?? Lowest(box.Object, null);
        return new(panel?.SortingOrder ?? 0, panel?.Depth ?? 0, panel?.Sheet?.Index ?? 0, widget?.Depth ?? 0, widget?.TreeIndex ?? -1);
    }

    public int CompareTo(HitRank other)
    {
        var result = SortingOrder.CompareTo(other.SortingOrder);
        if (result == 0)
            result = Panel.CompareTo(other.Panel);
        if (result == 0)
            result = Sheet.CompareTo(other.Sheet);
        if (result == 0)
            result = Widget.CompareTo(other.Widget);
        return result != 0 ? result : TreeIndex.CompareTo(other.TreeIndex);
    }

    /// <summary>An object without a widget lies where the lowest of its parts does.</summary>
    static Widget? Lowest(SceneObject at, Widget? lowest)
    {
        foreach (var child in at.Children)
        {
            if (!child.ActiveInScene || child.Get<Panel>() is not null)
                continue;
            if (child.Get<Widget>() is { } widget && (lowest is null || DepthOrder.Compare(widget, lowest) < 0))
                lowest = widget;
            lowest = Lowest(child, lowest);
        }
        return lowest;
    }
}
