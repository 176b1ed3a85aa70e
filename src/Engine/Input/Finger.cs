using System.Numerics;

namespace Courtlark.Engine;

/// <summary>A finger on its way from touching an object to leaving the screen; positions are in pixels.</summary>
sealed class Finger
{
    public int Number { get; init; }
    public Vector2 Start { get; set; }
    public Vector2 Position { get; set; }

    /// <summary>Its movement since the last report.</summary>
    public Vector2 Way { get; set; }

    /// <summary>What it touched first, and keeps until it is lifted.</summary>
    public SceneObject? Target { get; set; }
    public bool IsDown { get; set; }

    /// <summary>It has moved far enough to count as a drag.</summary>
    public bool IsDragging { get; set; }

    /// <summary>Set to false by whoever moves something with the finger.</summary>
    public bool MayClick { get; set; }
}

/// <summary>What a component does about the finger that touched its object.</summary>
interface IFingered
{
    void Press(Finger finger, bool down) { }
    void Drag(Finger finger) { }
    void DragEnd(Finger finger) { }
    void Click(Finger finger) { }
}
