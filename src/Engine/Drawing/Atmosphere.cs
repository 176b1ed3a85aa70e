namespace Courtlark.Engine;

public sealed class Atmosphere : Component
{
    [Setting] public Color Shade { get; set; } = default!;
    [Setting] public Color Haze { get; set; } = default!;
    [Setting] public Color Rim { get; set; } = default!;
    [Setting] public Color Wash { get; set; } = default!;
    [Setting] public float HazeFrom { get; set; } = default!;
    [Setting] public float HazeTo { get; set; } = default!;
    [Setting] public float Glow { get; set; } = default!;
    [Setting] public float Contrast { get; set; } = default!;
    [Setting] public float Vignette { get; set; } = default!;
}
