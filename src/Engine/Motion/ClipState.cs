namespace Courtlark.Engine;

public sealed class ClipState
{
    public Clip Clip => default!;
    public string Name => default!;
    public float Time { get; set; } = default!;
    public float Speed { get; set; } = default!;
    public float Weight { get; set; } = default!;
    public Wrap Wrap { get; set; } = default!;
    public int Layer { get; set; } = default!;
    public List<SceneObject> Only => default!;
}
