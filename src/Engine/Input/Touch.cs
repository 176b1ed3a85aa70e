using System.Numerics;

namespace Courtlark.Engine;

/// <summary>One finger in this frame. The position is in pixels of the window, from its lower left corner.</summary>
public readonly record struct Touch(int Finger, Vector2 Position, TouchPhase Phase, float Pressure = 0);

public enum TouchPhase
{ Began, Moved, Stationary, Ended, Cancelled }
