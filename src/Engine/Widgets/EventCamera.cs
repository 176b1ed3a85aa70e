using System.Numerics;

namespace Courtlark.Engine;

public sealed class EventCamera : Component
{
    public static EventCamera? Current => default!;
    [Setting] public bool MultiTouch { get; set; } = default!;
    public HitBox? Hit(Vector2 screenPoint) => default!;
    public Vector3 ToPlane(Vector2 screenPoint) => default!;
}
