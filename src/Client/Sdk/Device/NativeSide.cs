namespace Courtlark.Client;

/// <summary>The native side of this build, and the way back from it.</summary>
public static class NativeSide
{
    public static INativeSide Current { get; set; } = new AbsentNativeSide();

    public static NativeObject Create(string className) => Current.Create(className);

    /// <summary>Calls a method with one text on the scene object of that name; dropped when there is none. Main thread only.</summary>
    public static void Answer(string objectName, string method, string text) => Scenes.Find(objectName)?.Send(method, text);
}
