using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Keeps its object at a side of the screen, or of a container.</summary>
public sealed class ScreenSide : Component
{
    long lastVersion = -1;

    [Setting] public Pivot Side { get; set => lastVersion = SetAndForget(ref field, value); }

    /// <summary>Offset to the right and up, in parts of the container's size.</summary>
    [Setting] public Vector2 Part { get; set => lastVersion = SetAndForget(ref field, value); }

    /// <summary>Offset to the right and up, in units.</summary>
    [Setting] public Vector2 Offset { get; set => lastVersion = SetAndForget(ref field, value); }
    [Setting] public SceneObject? Container { get; set => lastVersion = SetAndForget(ref field, value); }

    internal void Follow()
    {
        var target = Container != null ? Container : Object.GetAbove<InterfaceRoot>()?.Object;
        if (target is null)
            return;
        var version = Anchors.VersionOf(target) + Object.PlaceVersion;
        if (version == lastVersion)
            return;
        lastVersion = version;
        var fromWorld = Matrix4x4.Identity;
        if (Object.Parent is { } parent && !Matrix4x4.Invert(parent.ToWorld, out fromWorld))
            return;
        var area = Anchors.AreaOf(target).Through(target.ToWorld * fromWorld);
        var place = new Vector2(area.X, area.Y) + new Vector2(area.Width, area.Height) * (Side.Part() + Part) + Offset;
        if (Vector2.Distance(place, new(Object.LocalPosition.X, Object.LocalPosition.Y)) > 0.01f)
            Object.LocalPosition = Object.LocalPosition with { X = place.X, Y = place.Y };
    }

    internal override void JoinArea() => Layout.Join(this);
    internal override void LeaveArea() => Layout.Leave(this);

    static long SetAndForget<T>(ref T field, T value)
    {
        field = value;
        return -1;
    }
}
