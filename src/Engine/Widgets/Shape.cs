namespace Courtlark.Engine;

public sealed class Shape : Widget
{
    [Setting] public bool Ring { get; set; } = default!;
    [Setting] public float Radius { get; set; } = default!;
    [Setting] public float Slant { get; set; } = default!;
    [Setting] public float Border { get; set; } = default!;
    [Setting] public float Shadow { get; set; } = default!;
    [Setting] public float Amount { get; set; } = default!;
    [Setting] public Color ColorTo { get; set; } = default!;
    [Setting] public Color BorderColor { get; set; } = default!;
}
