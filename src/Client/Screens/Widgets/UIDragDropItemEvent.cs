namespace Courtlark.Client;

/// <summary>A drag item whose clone reports the start and the drop to the callbacks that a script has set on the original.</summary>
public sealed class UIDragDropItemEvent : DragItem
{
    /// <summary>Gets the object under the drop, if there is one.</summary>
    public Action<SceneObject?>? OnDragDrop;

    /// <summary>Gets the clone.</summary>
    public Action<SceneObject>? OnDragStart;

    UIDragDropItemEvent? Original => ClonedFrom != null ? ClonedFrom as UIDragDropItemEvent : null;

    protected override void OnDragDropStart()
    {
        base.OnDragDropStart();
        if (!CloneOnDrag)
            return;
        foreach (var script in Object.AllBelow<LuaComponent>(inactive: true))
            script.Enabled = false;
        Original?.OnDragStart?.Invoke(Object);
    }

    protected override void OnDragDropRelease(SceneObject? surface)
    {
        base.OnDragDropRelease(surface);
        Original?.OnDragDrop?.Invoke(surface);
    }
}
