using System.Numerics;

namespace Courtlark.Engine;

public sealed class Panel : Component
{
    [Setting] public int Depth { get; set; } = default!;
    [Setting] public int SortingOrder { get; set; } = default!;
    [Setting] public float Alpha { get; set; } = default!;
    [Setting] public Clipping Clipping { get; set; } = default!;
    [Setting] public Rect ClipArea { get; set; } = default!;
    [Setting] public Vector2 ClipOffset { get; set; } = default!;
    [Setting] public Vector2 Softness { get; set; } = default!;
    public Action<Panel>? ClipMoved { get; set; } = default!;
}

public enum Clipping
{ None, Hard, Soft }
