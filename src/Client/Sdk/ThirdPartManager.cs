namespace Courtlark.Client;

/// <summary>What the device tells about itself.</summary>
public static class ThirdPartManager
{
    public static bool IsWifi() => Device.Network == "wifi";
}
