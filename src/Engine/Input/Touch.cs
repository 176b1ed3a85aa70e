using System.Numerics;

namespace Courtlark.Engine;

public readonly record struct Touch(int Finger, Vector2 Position, TouchPhase Phase, float Pressure = 0);

public enum TouchPhase
{ Began, Moved, Stationary, Ended, Cancelled }
