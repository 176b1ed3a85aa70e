namespace Courtlark.Engine;

public sealed class StateAnimator : Component
{
    [Setting] public string Machine { get; set; } = default!;
    [Setting] public float Speed { get; set; } = default!;
    public string State => default!;
    public bool InTransition => default!;
    public IReadOnlyList<Clip> Clips => default!;
    public void Trigger(string name) { }
    public void Set(string name, float value) { }
    public float Get(string name) => default!;
    public void Play(string state, float at = 0) { }
    public void Play(Clip clip) { }
    public void Advance(float seconds) { }
    public Dictionary<string, Clip> Instead => default!;
    public Action<string>? Left { get; set; } = default!;
}
