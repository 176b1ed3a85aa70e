using System.Numerics;

namespace Courtlark.Engine;

public sealed class TurnTween : Tween<Vector3>
{
    private protected override Vector3 Value
    {
        get => Object.LocalAngles;
        set => Object.LocalAngles = value;
    }

    /// <summary>Starts from the current angles.</summary>
    public static TurnTween Start(SceneObject who, float seconds, Vector3 to) => Start<TurnTween>(who, seconds, to);

    private protected override void Apply(float part) => Value = From + (To - From) * part;
}
