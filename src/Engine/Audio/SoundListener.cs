namespace Courtlark.Engine;

/// <summary>The ears of the game. Distance changes nothing.</summary>
public sealed class SoundListener : Component
{
    /// <summary>0 to 1, of everything.</summary>
    public static float Volume
    {
        get => Mixer.Volume;
        set => Mixer.Volume = value;
    }
}
