namespace Courtlark.Client;

/// <summary>Stands in for the game server in matches against the computer.</summary>
public sealed class VirtualGameServer
{
    public static VirtualGameServer? Instance;

    /// <summary>Seconds.</summary>
    public static float TURN_LENGTH = 0.05f;

    public static bool paused;

    public void Pause() => paused = true;
    public void Resume() => paused = false;
    public void Stop() { }
}
