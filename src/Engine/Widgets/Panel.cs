using System.Numerics;

namespace Courtlark.Engine;

/// <summary>Draws the widgets below it, up to the next panel. Moving it costs next to nothing.</summary>
public sealed class Panel : Component, IClipper
{
    /// <summary>Higher ones lie over lower ones.</summary>
    [Setting] public int Depth { get; set; }

    /// <summary>Counts before the depth, also against renderers.</summary>
    [Setting] public int SortingOrder { get; set; }
    [Setting] public float Alpha { get; set; } = 1;

    /// <summary>For names in the world: drawn over everything, and at the window's full resolution, however coarse the world is.</summary>
    [Setting] public bool Sharp { get; set; }

    /// <summary>For a sharp panel: bodies on its layer that are in front of it cover it.</summary>
    [Setting] public bool Covered { get; set; }
    [Setting] public Clipping Clipping { get; set => Change(ref field, value); }

    /// <summary>The visible area, around the panel's place: middle, width and height.</summary>
    [Setting] public Rect ClipArea { get; set => Change(ref field, value); }

    /// <summary>Moves the clip; a scroll view moves it against the panel, so that it stays on the screen.</summary>
    [Setting]
    public Vector2 ClipOffset
    {
        get;
        set
        {
            if (field == value)
                return;
            Change(ref field, value);
            ClipMoved?.Invoke(this);
        }
    }

    /// <summary>How far the edges fade, in units.</summary>
    [Setting] public Vector2 Softness { get; set; }
    public Action<Panel>? ClipMoved { get; set; }

    /// <summary>The clip from its lower left corner.</summary>
    internal Rect Clip => new(
        ClipArea.X + ClipOffset.X - ClipArea.Width / 2, ClipArea.Y + ClipOffset.Y - ClipArea.Height / 2, ClipArea.Width, ClipArea.Height);

    /// <summary>The part of the clip that doesn't fade.</summary>
    internal Rect Clear
    {
        get
        {
            var (clip, soft) = (Clip, Clipping == Clipping.Soft ? Softness : default);
            return new(clip.X + soft.X, clip.Y + soft.Y, clip.Width - soft.X * 2, clip.Height - soft.Y * 2);
        }
    }

    internal PanelKind PanelKind => !Sharp ? PanelKind.Plain : Covered ? PanelKind.Covered : PanelKind.Sharp;
    internal Sheet? Sheet { get; set; }
    internal int ClipVersion { get; private set; }

    /// <summary>Its alpha in this frame, with that of all above it.</summary>
    internal float Shine { get; set; }

    internal float AlphaHere
    {
        get
        {
            var alpha = Alpha;
            for (var at = Object.Parent; at is not null; at = at.Parent)
                alpha *= (at.Get<Widget>()?.Alpha ?? 1) * (at.Get<Panel>()?.Alpha ?? 1);
            return alpha;
        }
    }

    /// <summary>The nearest panel that clips, from this one upwards.</summary>
    internal Panel? Clipper
    {
        get
        {
            for (var at = Object; at is not null; at = at.Parent)
                if (at.Get<Panel>() is { Running: true, Clipping: not Clipping.None } panel)
                    return panel;
            return null;
        }
    }

    /// <summary>Whether any of the widget lies inside the clip of this panel and of those around it.</summary>
    internal bool Shows(Widget widget)
    {
        for (var panel = Clipper; panel is not null; panel = panel.Object.Parent?.GetAbove<Panel>()?.Clipper)
            if (!panel.Clip.Meets(widget.BoundsIn(panel.Object)))
                return false;
        return true;
    }

    /// <summary>Whether a point of the world lies inside the clips.</summary>
    internal bool Shows(Vector3 point)
    {
        for (var panel = Clipper; panel is not null; panel = panel.Object.Parent?.GetAbove<Panel>()?.Clipper)
        {
            var here = panel.Object.FromWorld(point);
            if (!panel.Clip.Holds(new(here.X, here.Y)))
                return false;
        }
        return true;
    }

    /// <summary>Writes the matrix from the world to the panel, the visible area, and how steeply each side fades.</summary>
    void IClipper.WriteClip(Span<Vector4> rows)
    {
        const float hard = 1000;
        if (!Matrix4x4.Invert(Object.ToWorld, out var fromWorld))
            fromWorld = default;
        rows[0] = new(fromWorld.M11, fromWorld.M21, fromWorld.M31, fromWorld.M41);
        rows[1] = new(fromWorld.M12, fromWorld.M22, fromWorld.M32, fromWorld.M42);
        rows[2] = new(float.MinValue, float.MinValue, float.MaxValue, float.MaxValue);
        for (var panel = this; panel is not null; panel = panel.Object.Parent?.GetAbove<Panel>()?.Clipper)
        {
            var area = panel == this ? Clip : panel.Clip.Through(panel.Object.ToWorld * fromWorld);
            var across = panel.Clipping == Clipping.Soft && panel.Softness.X > 0 ? 1 / panel.Softness.X : hard;
            var up = panel.Clipping == Clipping.Soft && panel.Softness.Y > 0 ? 1 / panel.Softness.Y : hard;
            // The innermost side counts, with its own softness.
            if (area.X > rows[2].X)
                (rows[2].X, rows[3].X) = (area.X, across);
            if (area.Y > rows[2].Y)
                (rows[2].Y, rows[3].Y) = (area.Y, up);
            if (area.Right < rows[2].Z)
                (rows[2].Z, rows[3].Z) = (area.Right, across);
            if (area.Top < rows[2].W)
                (rows[2].W, rows[3].W) = (area.Top, up);
        }
    }

    internal override void JoinArea() => Layout.Join(this);
    internal override void LeaveArea() => Layout.Leave(this);

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        ClipVersion++;
    }
}

/// <summary>When a panel is drawn: with the world, or after it, behind its bodies or over all.</summary>
enum PanelKind
{ Plain, Covered, Sharp }

public enum Clipping
{ None, Hard, Soft }
