using System.Numerics;

namespace Courtlark.Engine;

readonly record struct InputEvent(InputKind Kind)
{
    public Touch Touch { get; init; }
    public Key Key { get; init; }

    /// <summary>The key that text fields see: the one with this letter on it.</summary>
    public Key Printed { get; init; }
    public string Text { get; init; } = "";
    public Vector2 Value { get; init; }
}

enum InputKind
{ Finger, KeyDown, KeyUp, Text, Composition, Mouse, Wheel, Stick, PadAdded, PadRemoved, FocusLost }
