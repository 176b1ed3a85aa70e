namespace Courtlark.Client;

/// <summary>The icon of a role, which is dragged to a slot of the line-up. Its child label "ID" holds the role's id.</summary>
public sealed class ItemAssistRoleDrag : DragItem
{
    public delegate void OnDrop(SceneObject surface, uint roleId);

    /// <summary>The screen sets it on the object "Icon"; the dragged clone takes it from there.</summary>
    public OnDrop? onRelease;

    protected override void OnDragDropStart()
    {
        onRelease = Object.Parent!.Need<ItemAssistRoleDrag>("Icon").onRelease;
        base.OnDragDropStart();
        Object.Need("Side").Active = false;
        DepthOrder.BringForward(Object);
    }

    protected override void OnDragDropRelease(SceneObject? surface)
    {
        base.OnDragDropRelease(surface);
        var roleId = uint.Parse(Object.Need<Label>("ID").Text);
        if (surface is { Name: "1Player" or "2AI" or "3AI" })
            onRelease?.Invoke(surface, roleId);
        else
            Log.Info("position error: no set position");
    }
}
