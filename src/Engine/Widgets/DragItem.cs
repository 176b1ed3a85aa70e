using System.Numerics;

namespace Courtlark.Engine;

/// <summary>A widget that a finger can carry to another one. Let go, it returns to its place; a clone disappears.</summary>
public class DragItem : Component, IFingered
{
    /// <summary>While it is carried it lies above its neighbours.</summary>
    const int LIFT = 1000;

    Vector3 home;
    bool isCarried;

    /// <summary>Carries a copy instead of the item itself.</summary>
    [Setting] public bool CloneOnDrag { get; set; }
    public DragItem? ClonedFrom { get; private set; }

    /// <summary>Called on the carried item, which stops taking hits so that the finger reaches what lies below.</summary>
    protected virtual void OnDragDropStart()
    {
        home = Object.LocalPosition;
        Object.Get<HitBox>()?.Enabled = false;
        DepthOrder.RaiseWidgets(Object, LIFT);
    }

    /// <summary>The surface is what lies under the finger.</summary>
    protected virtual void OnDragDropRelease(SceneObject? surface)
    {
        if (ClonedFrom != null)
        {
            Object.Destroy();
            return;
        }
        Object.Get<HitBox>()?.Enabled = true;
        DepthOrder.RaiseWidgets(Object, -LIFT);
        Object.LocalPosition = home;
    }

    void IFingered.Drag(Finger finger)
    {
        finger.MayClick = false;
        if (EventCamera.Current is not { } camera)
            return;
        var carried = isCarried ? this : PickUp(finger);
        carried.Object.Position += camera.ToPlane(finger.Position) - camera.ToPlane(finger.Position - finger.Way);
    }

    void IFingered.DragEnd(Finger finger)
    {
        if (!isCarried)
            return;
        isCarried = false;
        OnDragDropRelease(EventCamera.Current?.Hit(finger.Position)?.Object);
    }

    DragItem PickUp(Finger finger)
    {
        var carried = this;
        if (CloneOnDrag && Object.Copy(Object.Parent).Get<DragItem>() is { } clone)
        {
            carried = clone;
            carried.ClonedFrom = this;
            Object.Get<PointerEvents>()?.LetGo();
            Object.Get<Button>()?.ShowNormal();
            finger.Target = carried.Object;
        }
        carried.isCarried = true;
        carried.OnDragDropStart();
        return carried;
    }
}
