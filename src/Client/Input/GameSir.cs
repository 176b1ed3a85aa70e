namespace Courtlark.Client;

/// <summary>The vendor's gamepad library. It has no desktop version, so it reports no gamepad; such devices work as ordinary gamepads.</summary>
public static class GameSir
{
    public const int ICON_CENTER_LEFT = 4;

    public enum Mode
    {
        GameController,
        Hid,
        SerialPort,
    }

    public static bool IsConnected => false;

    /// <summary>0: not connected.</summary>
    public static int State => 0;

    public static void Start() => Log.Info("The library of this gamepad is not there.");
    public static void Stop() { }
    public static void AutoConnect(Mode mode) { }
    public static void Disconnect(Mode mode) { }
    public static void SetIconLocation(int location) { }
    public static void HideIcon() { }
    public static float GetAxis(string name) => 0;
    public static bool IsHeld(string key) => false;
}
