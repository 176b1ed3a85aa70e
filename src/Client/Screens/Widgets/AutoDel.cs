namespace Courtlark.Client;

/// <summary>Destroys its object after a delay.</summary>
public sealed class AutoDel : Component
{
    /// <summary>Seconds of game time.</summary>
    [Setting] public float m_fDelDelay = 1;

    protected override void OnFrame()
    {
        if ((m_fDelDelay -= Clock.Delta) < 0)
            Object.Destroy();
    }
}
