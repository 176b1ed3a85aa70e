using System.Numerics;

namespace Courtlark.Engine;

public sealed class TurnTween : Tween<Vector3>
{
    public static TurnTween Start(SceneObject who, float seconds, Vector3 to) => default!;
}
