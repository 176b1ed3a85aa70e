namespace Courtlark.Engine;

public sealed class Clip : Asset
{
    public float Length => default!;
    public Wrap Wrap { get; set; } = default!;
    public List<ClipEvent> Events => default!;
    public void Pose(SceneObject what, float time) { }
}

public readonly record struct ClipEvent(float Time, string Method, string? Text = null);

public enum Wrap
{ Default, Once, Loop, PingPong }
