using System.Numerics;

namespace Courtlark.Engine;

public sealed class PointerEvents : Component
{
    public Action<SceneObject>? Click { get; set; } = default!;
    public Action<SceneObject>? DragEnd { get; set; } = default!;
    public Action<SceneObject, bool>? Press { get; set; } = default!;
    public Action<SceneObject, Vector2>? Drag { get; set; } = default!;
    public Action<SceneObject, SceneObject>? Drop { get; set; } = default!;
    public bool Pressed => default!;
}
