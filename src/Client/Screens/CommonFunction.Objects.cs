namespace Courtlark.Client;

/// <summary>What screens and scripts need everywhere. This part searches and clears the object tree.</summary>
public static partial class CommonFunction
{
    /// <summary>Does nothing without a grid component. The children are destroyed at once, so that they take no cell when it is filled again.</summary>
    public static void ClearGridChild(SceneObject grid) => Guarded.Run(() =>
    {
        if (grid.Get<Grid>() == null)
            return;
        foreach (var child in grid.Children.ToArray())
            child.DestroyNow();
    });

    /// <summary>Table widgets use the grid component as well.</summary>
    public static void ClearTableChild(SceneObject table) => ClearGridChild(table);

    public static void ClearChild(SceneObject? what) => Guarded.Run(() =>
    {
        if (what == null)
            return;
        foreach (var child in what.Children.ToArray())
            child.Destroy();
    });

    /// <summary>Depth first. The name may be a path.</summary>
    public static SceneObject? FindChildDeep(SceneObject? what, string? name)
    {
        if (what == null || string.IsNullOrEmpty(name))
            return null;
        if (what.Find(name) is { } near)
            return near;
        foreach (var child in what.Children)
            if (FindChildDeep(child, name) is { } deep)
                return deep;
        return null;
    }

    /// <summary>The nearest, beginning with the object's own.</summary>
    public static Component? GetComponentInParent(SceneObject? what, Type type)
    {
        for (; what != null; what = what.Parent)
            foreach (var component in what.Components)
                if (type.IsInstanceOfType(component))
                    return component;
        return null;
    }

    /// <summary>The number on the label "ID"; 0 without one.</summary>
    public static uint GetObjectID(SceneObject? what) => what != null && uint.TryParse(what.Get<Label>("ID")?.Text, out var id) ? id : 0;

    public static void ClickInputer(TextInput? input)
    {
        Log.Info("ClickInputer");
        if (input == null)
            return;
        Log.Info("SendMessage");
        input.Focused = true;
    }
}
