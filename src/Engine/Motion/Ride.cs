using System.Numerics;

namespace Courtlark.Engine;

public sealed class Ride : Component
{
    public static Ride Start(SceneObject who, IReadOnlyList<Vector3> points, float seconds, float delay = 0, Ease ease = Ease.Linear, SceneObject? lookAt = null, float lookSeconds = 0, Action? done = null) => default!;
    public static void StopAll() { }
}
