using System.Numerics;

namespace Courtlark.Engine;

public sealed class ScreenSide : Component
{
    [Setting] public Pivot Side { get; set; } = default!;
    [Setting] public Vector2 Part { get; set; } = default!;
    [Setting] public Vector2 Offset { get; set; } = default!;
    [Setting] public SceneObject? Container { get; set; } = default!;
}
