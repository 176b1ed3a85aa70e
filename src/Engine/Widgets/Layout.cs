namespace Courtlark.Engine;

/// <summary>
/// Knows all widgets that are shown, by their panels, and lets them follow what they are anchored to.
/// It works out anew which widget belongs to which panel only after something came, went or got another parent.
/// </summary>
static class Layout
{
    static readonly List<Widget> widgets = [];
    static readonly List<ScreenSide> sides = [];
    static readonly List<Panel> panels = [];
    static readonly List<Sheet> spare = [];
    static readonly Predicate<Widget> isGone = widget => !(widget.IsListed = widget.Running);
    static int treeVersion, width, height;

    public static IReadOnlyList<Panel> Panels => panels;

    /// <summary>What there is to draw.</summary>
    public static List<Sheet> Sheets { get; } = [];
    public static bool IsStale { get; set; }

    /// <summary>Grows when the screen gets another size.</summary>
    public static int ScreenVersion { get; private set; }

    public static void Follow()
    {
        if (width != Window.Width || height != Window.Height)
            ScreenChanged();
        if (IsStale || treeVersion != SceneObject.TreeVersion)
            Sort();
        foreach (var side in sides)
            side.Follow();
        foreach (var widget in widgets)
            widget.Follower?.Follow();
        foreach (var panel in panels)
            panel.Shine = panel.AlphaHere;
        foreach (var sheet in Sheets)
        {
            sheet.Shine();
            if (sheet.Root is null)
                sheet.Sharpen();
        }
    }

    public static void ScreenChanged()
    {
        (width, height) = (Window.Width, Window.Height);
        ScreenVersion++;
        foreach (var widget in widgets)
            widget.Stale();
    }

    public static void Join(Widget widget)
    {
        IsStale = true;
        if (widget.IsListed)
            return;
        widget.IsListed = true;
        widgets.Add(widget);
    }

    public static void Join(ScreenSide side) => sides.Add(side);
    public static void Leave(ScreenSide side) => sides.Remove(side);

    public static void Join(Panel panel)
    {
        panels.Add(panel);
        IsStale = true;
    }

    public static void Leave(Panel panel)
    {
        panels.Remove(panel);
        IsStale = true;
    }

    static void Sort()
    {
        IsStale = false;
        treeVersion = SceneObject.TreeVersion;
        widgets.RemoveAll(isGone);
        foreach (var widget in widgets)
            widget.Sheet = null;
        foreach (var sheet in Sheets)
            sheet.Forget();
        spare.AddRange(Sheets);
        Sheets.Clear();
        foreach (var panel in panels)
            if (panel.Object.Parent?.GetAbove<Panel>() is not { Running: true })
                Gather(panel.Object, panel);
        foreach (var widget in widgets)
            if (widget.Sheet is null)
                Gather(TopOf(widget), null);
    }

    /// <summary>A panel comes before those below it, and these in the order of the tree.</summary>
    static void Gather(SceneObject top, Panel? panel)
    {
        var sheet = spare.Count > 0 ? spare[^1] : new();
        if (spare.Count > 0)
            spare.RemoveAt(spare.Count - 1);
        sheet.Gather(Sheets.Count, top, panel);
        Sheets.Add(sheet);
        foreach (var inner in sheet.Panels)
            Gather(inner.Object, inner);
    }

    /// <summary>Widgets without a panel are drawn together with those right above them.</summary>
    static SceneObject TopOf(Widget widget)
    {
        var top = widget.Object;
        while (top.Parent is { } parent && parent.Get<Widget>() is { Running: true })
            top = parent;
        return top;
    }
}
