namespace Courtlark.Client;

/// <summary>Opens and closes screens. This part sets their draw order: the depths of panels, and of the widgets within a panel.</summary>
public sealed partial class UIManager
{
    /// <summary>Larger than any normalized depth.</summary>
    const int PANEL_RAISE = 5000;
    const int WIDGET_RAISE = 1000;

    readonly List<Panel> panelList = [];

    /// <summary>Registers the panel and all panels below it. A scroll view's panel is only registered through its screen.</summary>
    public void RegisterPanel(Panel? panel)
    {
        if (panel == null)
        {
            Log.Warning("UIManager.RegisterPanel, panel is null.");
            return;
        }
        if (panel.Object.Get<ScrollView>() != null)
            return;
        foreach (var each in panel.Object.AllBelow<Panel>(inactive: true))
            if (!panelList.Contains(each))
                panelList.Add(each);
    }

    public void UnregisterPanel(Panel? panel)
    {
        if (panel == null)
        {
            Log.Warning("UIManager.UnregisterPanel, panel is null.");
            return;
        }
        foreach (var each in panel.Object.AllBelow<Panel>(inactive: true))
            panelList.Remove(each);
    }

    public void BringPanelForward(SceneObject what)
    {
        Guarded.Run(() =>
        {
            what.GetOrAdd<UIManagedPanel>();
            DepthOrder.RaisePanels(what, PANEL_RAISE);
            NormalizePanelDepths();
        });
    }

    /// <summary>0, 0, 1, 2 ...: equal depths stay equal, and none is left out.</summary>
    public void NormalizePanelDepths()
    {
        panelList.RemoveAll(panel => panel == null);
        panelList.Sort((a, b) => a.Depth != b.Depth ? a.Depth.CompareTo(b.Depth) : a.Id.CompareTo(b.Id));
        Renumber(panelList, panel => panel.Depth, (panel, depth) => panel.Depth = depth);
    }

    /// <summary>Lifts a widget to the front of its panel.</summary>
    public void BringWidgetForward(SceneObject what)
    {
        if (what.Get<Panel>() != null)
            Log.Error($"UIManager.BringWidgetForward: {what.Name} is a panel");
        else if (what.Get<Widget>() is not { Panel: { } panel })
            Log.Error($"UIManager.BringWidgetForward: {what.Name} is no widget on a panel");
        else
        {
            AdjustDepth(what, WIDGET_RAISE);
            NormalizeWidgetDepths(panel);
        }
    }

    public void AdjustDepth(SceneObject what, int amount)
    {
        if (what.Get<Panel>() != null)
        {
            Log.Error("UIManager.AdjustDepth: Only support widget");
            return;
        }
        foreach (var widget in WidgetsOf(what))
            widget.Depth += amount;
    }

    public void NormalizeWidgetDepths(Panel panel)
    {
        List<Widget> widgets = [];
        GetWidgetsUnderSamePanel(panel.Object, widgets);
        widgets.Sort(DepthOrder.Compare);
        Renumber(widgets, widget => widget.Depth, (widget, depth) => widget.Depth = depth);
    }

    /// <summary>The lowest of its own widget and those under it; 0 without any.</summary>
    public int GetMinDepth(SceneObject what) => WidgetsOf(what).Select(widget => widget.Depth).DefaultIfEmpty(0).Min();

    /// <summary>Depth first; a child with a panel of its own is skipped with its subtree.</summary>
    public void GetWidgetsUnderSamePanel(SceneObject parent, List<Widget> widgets)
    {
        foreach (var child in parent.Children)
        {
            if (child.Get<Panel>() != null)
                continue;
            if (child.Get<Widget>() is { } widget)
                widgets.Add(widget);
            GetWidgetsUnderSamePanel(child, widgets);
        }
    }

    List<Widget> WidgetsOf(SceneObject what)
    {
        List<Widget> widgets = what.Get<Widget>() is { } own ? [own] : [];
        GetWidgetsUnderSamePanel(what, widgets);
        return widgets;
    }

    static void Renumber<T>(List<T> sorted, Func<T, int> read, Action<T, int> write)
    {
        var depth = 0;
        for (int i = 0, before = 0; i < sorted.Count; i++)
        {
            var old = read(sorted[i]);
            if (i > 0 && old != before)
                depth++;
            before = old;
            write(sorted[i], depth);
        }
    }
}
