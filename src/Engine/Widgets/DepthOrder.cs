namespace Courtlark.Engine;

/// <summary>The order of panels and widgets.</summary>
public static class DepthOrder
{
    /// <summary>Adds to the depth of all panels of an object and below it.</summary>
    public static void RaisePanels(SceneObject inside, int depth)
    {
        foreach (var panel in inside.AllBelow<Panel>(true))
            panel.Depth += depth;
    }

    /// <summary>Adds to the depth of all widgets of an object and below it, as far as they are on one panel.</summary>
    public static void RaiseWidgets(SceneObject inside, int depth)
    {
        var panel = inside.GetAbove<Panel>();
        foreach (var widget in inside.AllBelow<Widget>(true))
            if (widget.Panel == panel)
                widget.Depth += depth;
    }

    /// <summary>Raises the widgets of an object above the nearest widget among its parents. An object with its own panel needs none of it.</summary>
    public static void RaiseAboveParent(SceneObject what)
    {
        if (what.Get<Panel>() == null && what.Parent?.GetAbove<Widget>() is { } below)
            RaiseWidgets(what, below.Depth + 1);
    }

    /// <summary>Above all others: its panels among the panels, or, without any, its widgets on their panel.</summary>
    public static void BringForward(SceneObject what)
    {
        var inside = what.AllBelow<Panel>(true);
        if (inside.Count > 0)
        {
            var lowest = inside.Min(panel => panel.Depth);
            var highest = Layout.Panels.Where(panel => !inside.Contains(panel)).Select(panel => panel.Depth).DefaultIfEmpty(lowest - 1).Max();
            RaisePanels(what, Math.Max(highest + 1 - lowest, 0));
            return;
        }
        var widgets = what.AllBelow<Widget>(true);
        if (widgets.Count == 0 || what.GetAbove<Panel>() is not { } panel)
            return;
        var others = panel.Object.AllBelow<Widget>(true).Where(widget => !widgets.Contains(widget) && widget.Panel == panel);
        var low = widgets.Min(widget => widget.Depth);
        RaiseWidgets(what, Math.Max(others.Select(widget => widget.Depth).DefaultIfEmpty(low - 1).Max() + 1 - low, 0));
    }

    /// <summary>By depth; of equals, the later one in the tree lies higher.</summary>
    public static int Compare(Widget a, Widget b)
    {
        var result = a.Depth.CompareTo(b.Depth);
        if (result == 0)
            result = a.TreeIndex.CompareTo(b.TreeIndex);
        return result != 0 ? result : a.Id.CompareTo(b.Id);
    }
}
