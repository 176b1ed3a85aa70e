namespace Tovik;

/// <summary>Has the Android activity connect a gamepad that is paired with the phone.</summary>
public static class AndroidConnector
{
    public static void ConnectGamepad() => NativeObject.Activity.Call("ConnectGamepad");
    public static void DisconnectGamepad() => NativeObject.Activity.Call("DisconnectGamepad");
}
