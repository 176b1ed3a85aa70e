using System.Numerics;

namespace Courtlark.Engine;

public sealed class ScaleTween : Tween<Vector3>
{
    private protected override Vector3 Value
    {
        get => Object.Scale;
        set => Object.Scale = value;
    }

    /// <summary>Starts from the current scale.</summary>
    public static ScaleTween Start(SceneObject who, float seconds, Vector3 to) => Start<ScaleTween>(who, seconds, to);

    private protected override void Apply(float part) => Value = From + (To - From) * part;
}
