namespace Courtlark.Engine;

public sealed class ClipPlayer : Component
{
    public ClipState Add(Clip clip, string? name = null) => default!;
    public void Remove(string name) { }
    public ClipState? State(string name) => default!;
    public IReadOnlyList<ClipState> States => default!;
    public bool Play(string name) => default!;
    public void Fade(string name, float seconds) { }
    public void Stop() { }
    public void Sample() { }
    public bool Playing => default!;
    public bool IsPlaying(string name) => default!;
    [Setting] public Clip? Clip { get; set; } = default!;
    [Setting] public bool AutoPlay { get; set; } = default!;
    [Setting] public bool AlwaysAnimate { get; set; } = default!;
    [Setting] public bool RealTime { get; set; } = default!;
}
