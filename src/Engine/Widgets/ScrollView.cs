using System.Numerics;

namespace Courtlark.Engine;

public sealed class ScrollView : Component
{
    [Setting] public bool Across { get; set; } = default!;
    [Setting] public bool Down { get; set; } = default!;
    [Setting] public bool Momentum { get; set; } = default!;
    [Setting] public bool Spring { get; set; } = default!;
    [Setting] public bool StaysInside { get; set; } = default!;
    [Setting] public Slider? AcrossBar { get; set; } = default!;
    [Setting] public Slider? DownBar { get; set; } = default!;
    [Setting] public Action? DragFinished { get; set; } = default!;
    public Vector2 Overshoot => default!;
    public void MoveBy(Vector3 way) { }
    public void Reset() { }
    public void Refresh() { }
    public void Halt() { }
}
