namespace Courtlark.Engine;

public static class Input
{
    public static IReadOnlyList<Touch> Touches => default!;
    public static bool Down(Key key) => default!;
    public static bool Held(Key key) => default!;
    public static bool Up(Key key) => default!;
    public static bool Typing => default!;
    public static float Axis(string name) => default!;
    public static IReadOnlyList<string> Pads => default!;
    public static void Send(Touch touch) { }
    public static void Send(Key key, bool down) { }
    public static void Send(string typed) { }
}
