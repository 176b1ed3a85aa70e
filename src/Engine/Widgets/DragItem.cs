namespace Courtlark.Engine;

public class DragItem : Component
{
    [Setting] public bool CloneOnDrag { get; set; } = default!;
    public DragItem? ClonedFrom => default!;
    protected virtual void OnDragDropStart() { }
    protected virtual void OnDragDropRelease(SceneObject? surface) { }
}
