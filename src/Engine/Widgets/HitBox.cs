using System.Numerics;

namespace Courtlark.Engine;

public sealed class HitBox : Component
{
    [Setting] public Vector3 Center { get; set; } = default!;
    [Setting] public Vector3 Size { get; set; } = default!;
    [Setting] public bool FitsWidget { get; set; } = default!;
    public bool Meets(Vector2 screenPoint) => default!;
    [Setting] public Action<HitBox>? Entered { get; set; } = default!;
}
