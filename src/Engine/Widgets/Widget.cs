namespace Courtlark.Engine;

public class Widget : Component
{
    [Setting] public int Width { get; set; } = default!;
    [Setting] public int Height { get; set; } = default!;
    [Setting] public int Depth { get; set; } = default!;
    [Setting] public Color Color { get; set; } = default!;
    [Setting] public float Alpha { get; set; } = default!;
    [Setting] public float Aspect { get; set; } = default!;
    [Setting] public Pivot Pivot { get; set; } = default!;
    [Setting] public Edge Left { get; set; } = default!;
    [Setting] public Edge Right { get; set; } = default!;
    [Setting] public Edge Bottom { get; set; } = default!;
    [Setting] public Edge Top { get; set; } = default!;
    public void FollowEdges() { }
    public Panel? Panel => default!;
    public int HitDepth => default!;
    public Rect BoundsIn(SceneObject space) => default!;
    public bool Visible => default!;
}
