namespace Courtlark.Client;

/// <summary>What is drawn over what, when models and effects lie among widgets.</summary>
public static partial class CommonFunction
{
    public static void SetUIPanelSortOrder(SceneObject what, int order)
    {
        foreach (var panel in what.AllBelow<Panel>())
            panel.SortingOrder = order;
    }

    /// <summary>Right above the panel that it is on; without one, at <paramref name="order"/>.</summary>
    public static void SetEffectSortOrder(SceneObject what, int order) => SetOrder(what, what.GetAbove<Panel>()?.SortingOrder + 1 ?? order);

    /// <summary>The same, but never below 1.</summary>
    public static void SetBackGroundSortOrder(SceneObject what, int order) =>
        SetOrder(what, what.GetAbove<Panel>() is { } panel ? Math.Max(panel.SortingOrder + 1, 1) : order);

    static void SetOrder(SceneObject what, int order)
    {
        foreach (var renderer in what.AllBelow<Renderer>())
            renderer.SortingOrder = order;
    }
}
