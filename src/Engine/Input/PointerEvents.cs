using System.Numerics;

namespace Courtlark.Engine;

/// <summary>What fingers do to an object that has a hit box; each handler is told the object first.</summary>
public sealed class PointerEvents : Component, IFingered
{
    public Action<SceneObject>? Click { get; set; }
    public Action<SceneObject>? DragEnd { get; set; }

    /// <summary>True: down.</summary>
    public Action<SceneObject, bool>? Press { get; set; }

    /// <summary>Gets the movement in pixels.</summary>
    public Action<SceneObject, Vector2>? Drag { get; set; }

    /// <summary>Another object was dragged here and let go.</summary>
    public Action<SceneObject, SceneObject>? Drop { get; set; }
    public bool Pressed { get; private set; }

    /// <summary>Where the finger is, in pixels from the lower left corner.</summary>
    public Vector2 Point { get; private set; }

    internal void LetGo() => Pressed = false;
    internal void TakeDrop(SceneObject dragged) => Drop?.Invoke(Object, dragged);

    protected override void OnDisabled() => Pressed = false;

    void IFingered.Press(Finger finger, bool down)
    {
        Pressed = down;
        Point = finger.Position;
        Press?.Invoke(Object, down);
    }

    void IFingered.Drag(Finger finger)
    {
        if (Drag is null)
            return;
        finger.MayClick = false;
        Point = finger.Position;
        Drag(Object, finger.Way);
    }

    void IFingered.DragEnd(Finger finger) => DragEnd?.Invoke(Object);
    void IFingered.Click(Finger finger) => Click?.Invoke(Object);
}
