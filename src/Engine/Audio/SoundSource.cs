namespace Courtlark.Engine;

public sealed class SoundSource : Component
{
    [Setting] public Sound? Sound { get; set; } = default!;
    [Setting] public float Volume { get; set; } = default!;
    [Setting] public float Pitch { get; set; } = default!;
    [Setting] public bool Loop { get; set; } = default!;
    [Setting] public bool Mute { get; set; } = default!;
    [Setting] public bool AutoPlay { get; set; } = default!;
    public bool Playing => default!;
    public void Play() { }
    public void Stop() { }
    public void Pause() { }
    public void Resume() { }
}
