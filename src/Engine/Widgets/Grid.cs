namespace Courtlark.Engine;

public sealed class Grid : Component
{
    [Setting] public bool Downwards { get; set; } = default!;
    [Setting] public int PerLine { get; set; } = default!;
    [Setting] public float CellWidth { get; set; } = default!;
    [Setting] public float CellHeight { get; set; } = default!;
    [Setting] public Comparison<SceneObject>? Sort { get; set; } = default!;
    public void Reposition() { }
}
