namespace Courtlark.Client;

/// <summary>Its copy takes over the size, anchors, alpha and depth of the placeholder's widget.</summary>
public sealed class WidgetPlaceholder : Placeholder
{
    public static SceneObject? Replace(SceneObject what) => Replace<WidgetPlaceholder>(what);

    private protected override bool Fit(SceneObject copy)
    {
        var (own, other) = (Object.GetBelow<Widget>(inactive: true), copy.GetBelow<Widget>(inactive: true));
        if (own == null || other == null)
        {
            Log.Error(own == null ? "Widget placeholder can not be used without widget." : "The prefab isn't a widget.");
            return false;
        }
        (other.Alpha, other.Aspect, other.Width, other.Height) = (own.Alpha, own.Aspect, own.Width, own.Height);
        if (other.Object.Parent is { } space)
        {
            var (wanted, now) = (own.BoundsIn(space), other.BoundsIn(space));
            other.Object.LocalPosition += new Vector3(wanted.X - now.X, wanted.Y - now.Y, 0);
        }
        (other.Left, other.Right, other.Bottom, other.Top) = (own.Left, own.Right, own.Bottom, own.Top);
        other.FollowEdges();
        var shift = own.Depth - other.Depth;
        foreach (var widget in copy.AllBelow<Widget>(inactive: true))
            widget.Depth += shift;
        if (Object.Get<Panel>() is { } ownPanel && copy.GetBelow<Panel>(inactive: true) is { } otherPanel)
            DepthOrder.RaisePanels(copy, ownPanel.Depth - otherPanel.Depth);
        Object.Active = false;
        return true;
    }
}
