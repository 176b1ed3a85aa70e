namespace Courtlark.Engine;

public sealed class Slider : Component
{
    [Setting] public float Value { get; set; } = default!;
    [Setting] public Widget? Bar { get; set; } = default!;
    [Setting] public Action<float>? Changed { get; set; } = default!;
}
