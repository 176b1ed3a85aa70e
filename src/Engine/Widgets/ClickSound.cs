namespace Courtlark.Engine;

/// <summary>Lets a click on its object be heard. In a template it stands before what the click does, which may take the object away.</summary>
public sealed class ClickSound : Component, IFingered
{
    /// <summary>Plays it, as loud as the player wants it.</summary>
    public static Action<Sound>? Player { get; set; }

    [Setting] public Sound? Sound { get; set; }

    void IFingered.Click(Finger finger)
    {
        if (Sound != null)
            Player?.Invoke(Sound);
    }
}
