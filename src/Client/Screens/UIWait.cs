namespace Courtlark.Client;

/// <summary>Covers the screen while something is awaited.</summary>
public static class UIWait
{
    /// <param name="delay">Seconds until it shows; -1: as the tables say.</param>
    /// <param name="timeOut">Seconds after which it goes by itself.</param>
    public static void ShowWait(bool onlyUI, float delay, float timeOut) { }

    public static void StopWait() { }
}
