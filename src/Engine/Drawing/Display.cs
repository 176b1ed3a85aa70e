namespace Courtlark.Engine;

/// <summary>The window, with what happens in it, and the picture that it shows. Without a window nothing is drawn.</summary>
static class Display
{
    public static void Open(AppOptions options) { }

    /// <summary>Window events become <see cref="Input"/>, and tell of pausing and quitting.</summary>
    public static void TakeEvents() { }

    /// <summary>Shadows, then the cameras in their order.</summary>
    public static void Draw() { }

    public static void Show() { }
    public static void Close() { }
}
