using System.Numerics;

namespace Courtlark.Engine;

public sealed class ScaleTween : Tween<Vector3>
{
    public static ScaleTween Start(SceneObject who, float seconds, Vector3 to) => default!;
}
