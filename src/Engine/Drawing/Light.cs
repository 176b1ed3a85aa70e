namespace Courtlark.Engine;

public sealed class Light : Component
{
    [Setting] public Color Color { get; set; } = default!;
    [Setting] public float Strength { get; set; } = default!;
    [Setting] public bool Shadows { get; set; } = default!;
}
