using System.Numerics;

namespace Courtlark.Engine;

public static class Overlay
{
    public static bool Measuring { get; private set; }

    /// <summary>Every OnOverlay twice: to measure, then to draw and to take fingers.</summary>
    internal static void Show()
    {
        Measuring = true;
        Component.Overlays.Run();
        Measuring = false;
        Component.Overlays.Run();
    }

    public static Block Area(Rect at, Color back) => default!;
    public static Block Row() => default!;
    public static Block Scroll(ref Vector2 at, float width, float height) => default!;
    public static Rect Window(int id, Rect at, string title, Action content, bool draggable = true) => default!;
    public static void Label(string text, TextStyle? style = null) { }
    public static bool Button(string text, TextStyle? style = null) => default!;
    public static bool Toggle(bool on, string text, TextStyle? style = null) => default!;
    public static string TextField(string text, TextStyle? style = null) => default!;
    public static float HeightOf(string text, float width, TextStyle? style = null) => default!;
}

public sealed record TextStyle(int Size = 16, Color? Color = null, float Width = 0, float Height = 0, bool Wrap = false);

public readonly struct Block : IDisposable
{
    public void Dispose() { }
}
