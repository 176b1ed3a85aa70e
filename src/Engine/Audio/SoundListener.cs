namespace Courtlark.Engine;

public sealed class SoundListener : Component
{
    public static float Volume { get; set; } = default!;
}
