using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Keeps a widget at the edges that it is anchored to. It works only when one of them, or the widget, has moved.</summary>
sealed class EdgeFollower(Widget widget)
{
    long lastVersion = -1;
    int lastFrame = -1;
    bool isAtWork;

    public void Follow(bool now = false)
    {
        // Widgets may be anchored to each other in a ring.
        if (isAtWork || !now && lastFrame == Clock.Frame)
            return;
        isAtWork = true;
        lastFrame = Clock.Frame;
        var version = VersionOf(widget.Left, now) + VersionOf(widget.Right, now) + VersionOf(widget.Bottom, now) + VersionOf(widget.Top, now)
            + Anchors.VersionOf(widget.Object) + (widget.Object.Parent?.PlaceVersion ?? 0);
        if (version != lastVersion)
        {
            lastVersion = version;
            Place();
        }
        isAtWork = false;
    }

    /// <summary>Call it to measure a widget before its first layout. The regular layout still runs in this frame.</summary>
    public void FollowIfNew()
    {
        if (lastVersion >= 0)
            return;
        Follow();
        lastFrame = -1;
    }

    static long VersionOf(Edge edge, bool now)
    {
        if (edge.To == null)
            return 0;
        edge.To.Get<Widget>()?.Follower?.Follow(now);
        return Anchors.VersionOf(edge.To);
    }

    void Place()
    {
        var at = widget.Object;
        var fromWorld = Matrix4x4.Identity;
        if (at.Parent is { } parent && !Matrix4x4.Invert(parent.ToWorld, out fromWorld))
            return;
        var pivot = widget.Pivot.Part();
        var (x, width) = Fit(widget.Left, widget.Right, at.LocalPosition.X, widget.Width, at.Scale.X, pivot.X, fromWorld, upwards: false);
        var (y, height) = Fit(widget.Bottom, widget.Top, at.LocalPosition.Y, widget.Height, at.Scale.Y, pivot.Y, fromWorld, upwards: true);
        if (width != widget.Width)
            widget.Width = width;
        if (height != widget.Height)
            widget.Height = height;
        if (MathF.Abs(x - at.LocalPosition.X) + MathF.Abs(y - at.LocalPosition.Y) > 0.01f)
            at.LocalPosition = at.LocalPosition with { X = x, Y = y };
    }

    /// <summary>Both edges: place and size; one: the place only.</summary>
    static (float Place, int Size) Fit(Edge low, Edge high, float place, int size, float scale, float pivot, in Matrix4x4 fromWorld, bool upwards)
    {
        if (low.To == null && high.To == null || scale == 0)
            return (place, size);
        if (low.To == null)
            return (PlaceOf(high, fromWorld, upwards) - size * scale * (1 - pivot), size);
        var start = PlaceOf(low, fromWorld, upwards);
        if (high.To == null)
            return (start + size * scale * pivot, size);
        var length = MathF.Max(PlaceOf(high, fromWorld, upwards) - start, 0);
        return (start + length * pivot, (int)MathF.Round(length / scale));
    }

    static float PlaceOf(Edge edge, in Matrix4x4 fromWorld, bool upwards)
    {
        var area = Anchors.AreaOf(edge.To!).Through(edge.To!.ToWorld * fromWorld);
        return (upwards ? area.Y + area.Height * edge.Part : area.X + area.Width * edge.Part) + edge.Offset;
    }
}
