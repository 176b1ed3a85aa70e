using System.Numerics;

namespace Courtlark.Engine;

/// <summary>The area of an object that others can be anchored to: its widget, the clip of its panel, or the whole screen.</summary>
static class Anchors
{
    /// <summary>In the object's own space.</summary>
    public static Rect AreaOf(SceneObject target)
    {
        if (target.Get<Widget>() is { } widget)
            return widget.Area;
        var panel = target.Get<Panel>();
        if (panel is { Clipping: not Clipping.None })
            return panel.Clip;
        if (panel is null && target.Get<InterfaceRoot>() is null || target.GetAbove<InterfaceRoot>() is not { } root)
            return default;
        return Matrix4x4.Invert(target.ToWorld, out var fromWorld) ? root.Screen.Through(root.Object.ToWorld * fromWorld) : default;
    }

    /// <summary>Grows when that area changes or moves.</summary>
    public static long VersionOf(SceneObject target)
    {
        long version = target.PlaceVersion + Layout.ScreenVersion;
        foreach (var component in target.Components)
            version += component switch
            {
                Widget widget => widget.SizeVersion,
                Panel panel => panel.ClipVersion,
                _ => 0,
            };
        return version;
    }
}
