namespace Courtlark.Engine;

/// <summary>A sun: shines along its object's Forward. Its position is the middle of the area where things cast shadows.</summary>
public sealed class Light : Component
{
    [Setting] public Color Color { get; set; } = new(1.06f, 0.985f, 0.88f);
    [Setting] public float Strength { get; set; } = 1;
    [Setting] public bool Shadows { get; set; } = true;

    /// <summary>Width of the area with shadows, in metres.</summary>
    [Setting] public float ShadowSize { get; set; } = 23;

    internal override void JoinArea() => Painter.Lights.Add(this);
    internal override void LeaveArea() => Painter.Lights.Remove(this);
}
