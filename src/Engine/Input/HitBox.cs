using System.Numerics;

namespace Courtlark.Engine;

/// <summary>The area that fingers hit; in the world, it also notices other boxes.</summary>
public sealed class HitBox : Component
{
    readonly List<HitBox> inside = [];

    [Setting] public Vector3 Center { get; set; }

    /// <summary>Once set, the box no longer follows its widget.</summary>
    [Setting]
    public Vector3 Size
    {
        get;
        set
        {
            field = value;
            FitsWidget = false;
        }
    }

    /// <summary>As large as the widget of its object, if there is one.</summary>
    [Setting] public bool FitsWidget { get; set; } = true;

    /// <summary>It reaches as far as this widget, such as the word beside a tick box.</summary>
    [Setting] public Widget? UpTo { get; set; }

    /// <summary>For steppers, lists and pages, and for what is held: also the second click of a double click counts.</summary>
    [Setting] public bool CountsEachClick { get; set; }

    /// <summary>Called once for each box that comes into this one; tested in fixed steps.</summary>
    public Action<HitBox>? Entered { get; set; }

    /// <summary>Whether the box lies under a point of the window, whatever lies above it.</summary>
    public bool Meets(Vector2 screenPoint) => Running && EventCamera.Current?.Camera is { } camera && IsHit(camera, screenPoint);

    /// <summary>Seen from the front, in its own space.</summary>
    internal Rect Area => Extent is var (middle, half) ? new(middle.X - half.X, middle.Y - half.Y, half.X * 2, half.Y * 2) : default;

    internal bool IsHit(Camera camera, Vector2 screenPoint)
    {
        if (!Matrix4x4.Invert(Object.ToWorld, out var fromWorld))
            return false;
        var (from, way) = camera.RayThrough(screenPoint);
        var (middle, half) = Extent;
        var start = Vector3.Transform(from, fromWorld) - middle;
        var direction = Vector3.TransformNormal(way, fromWorld);
        if (Enter(start, direction, half) is not { } distance)
            return false;
        return Object.GetAbove<Panel>()?.Shows(from + way * distance) ?? true;
    }

    /// <summary>Reports the boxes that have come in since the last time.</summary>
    internal void Notice(List<HitBox> boxes)
    {
        if (!Matrix4x4.Invert(Object.ToWorld, out var fromWorld))
            return;
        for (var i = 0; i < boxes.Count; i++)
        {
            var other = boxes[i];
            if (ReferenceEquals(other, this))
                continue;
            var isInside = other.Running && Overlaps(other, fromWorld);
            var wasInside = inside.Contains(other);
            if (isInside && !wasInside)
            {
                inside.Add(other);
                Entered?.Invoke(other);
            }
            else if (!isInside && wasInside)
                inside.Remove(other);
        }
    }

    internal override void JoinArea() => HitBoxes.All.Add(this);

    internal override void LeaveArea()
    {
        HitBoxes.All.Remove(this);
        inside.Clear();
    }

    /// <summary>The middle and half the size, in its own space.</summary>
    (Vector3 Middle, Vector3 Half) Extent
    {
        get
        {
            if (!FitsWidget || Object.Get<Widget>() is not { } widget)
                return (Center, Size / 2);
            var area = widget.Area;
            if (UpTo is { Running: true } last)
                area = area.With(last.BoundsIn(Object));
            return (new(area.Middle, 0), new(area.Width / 2, area.Height / 2, 0));
        }
    }

    /// <summary>How far along the ray it enters a box around zero; null: it misses.</summary>
    static float? Enter(Vector3 start, Vector3 way, Vector3 half)
    {
        var (near, far) = (float.MinValue, float.MaxValue);
        for (var axis = 0; axis < 3; axis++)
        {
            if (MathF.Abs(way[axis]) < 1e-9f)
            {
                if (MathF.Abs(start[axis]) > half[axis])
                    return null;
                continue;
            }
            var (a, b) = ((-half[axis] - start[axis]) / way[axis], (half[axis] - start[axis]) / way[axis]);
            near = MathF.Max(near, MathF.Min(a, b));
            far = MathF.Min(far, MathF.Max(a, b));
        }
        return near <= far && far >= 0 ? near : null;
    }

    /// <summary>Compares what surrounds the other box in this one's space.</summary>
    bool Overlaps(HitBox other, in Matrix4x4 fromWorld)
    {
        var (middle, half) = Extent;
        var (otherMiddle, otherHalf) = other.Extent;
        var place = other.Object.ToWorld * fromWorld;
        var distance = Vector3.Abs(Vector3.Transform(otherMiddle, place) - middle);
        var reach = Vector3.Abs(new Vector3(place.M11, place.M12, place.M13) * otherHalf.X)
            + Vector3.Abs(new Vector3(place.M21, place.M22, place.M23) * otherHalf.Y)
            + Vector3.Abs(new Vector3(place.M31, place.M32, place.M33) * otherHalf.Z) + half;
        return distance.X <= reach.X && distance.Y <= reach.Y && distance.Z <= reach.Z;
    }
}
