namespace Courtlark.Engine;

public sealed class Curve
{
    public Curve(params (float Time, float Value)[] keys) { }
    public void Add(float time, float value, float slopeIn, float slopeOut) { }
    public float At(float time) => default!;
    public float End => default!;
}
