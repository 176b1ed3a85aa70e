using System.Numerics;

namespace Courtlark.Engine;

public sealed class Route : Component
{
    [Setting] public Vector3[] Nodes { get; set; } = default!;
    public Vector3 At(float part) => default!;
}
