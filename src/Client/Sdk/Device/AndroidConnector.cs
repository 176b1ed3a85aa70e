namespace Tovik;

/// <summary>The calls of the activity that are no operations of <see cref="ITovik"/>.</summary>
public static class AndroidConnector
{
    public static void ConnectGamepad() => NativeObject.Activity.Call("ConnectGamepad");
    public static void DisconnectGamepad() => NativeObject.Activity.Call("DisconnectGamepad");
}
