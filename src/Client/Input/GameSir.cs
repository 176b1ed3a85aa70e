namespace Courtlark.Client;

/// <summary>The library of a gamepad's maker. There is none for desktops: here such a gamepad is one like any other, and this never finds it.</summary>
public static class GameSir
{
    public static bool IsConnected => false;

    public static void Start() => Log.Info("The library of this gamepad is not there.");
    public static void Stop() { }
    public static float GetAxis(string name) => 0;
    public static bool IsHeld(string key) => false;
}
