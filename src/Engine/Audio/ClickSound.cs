namespace Courtlark.Engine;

/// <summary>Plays a sound when its object is clicked. In a template it stands before what the click does, which may take the object away.</summary>
public sealed class ClickSound : Component, IFingered
{
    /// <summary>Plays the sound, at the player's volume.</summary>
    public static Action<Sound>? Player { get; set; }

    [Setting] public Sound? Sound { get; set; }

    void IFingered.Click(Finger finger)
    {
        if (Sound != null)
            Player?.Invoke(Sound);
    }
}
