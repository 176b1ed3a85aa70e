using System.Numerics;

namespace Courtlark.Engine;

public sealed class MoveTween : Tween<Vector3>
{
    private protected override Vector3 Value
    {
        get => Object.LocalPosition;
        set => Object.LocalPosition = value;
    }

    /// <summary>Starts from the current place.</summary>
    public static MoveTween Start(SceneObject who, float seconds, Vector3 to) => Start<MoveTween>(who, seconds, to);

    private protected override void Apply(float part) => Value = From + (To - From) * part;
}
