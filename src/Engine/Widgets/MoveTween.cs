using System.Numerics;

namespace Courtlark.Engine;

public sealed class MoveTween : Tween<Vector3>
{
    public static MoveTween Start(SceneObject who, float seconds, Vector3 to) => default!;
}
