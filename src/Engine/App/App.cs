namespace Courtlark.Engine;

public static class App
{
    public static void Start(AppOptions options) { }
    public static void Run() { }
    public static void Step(float seconds) { }
    public static void Quit() { }
    public static void Stop() { }
    public static event Action<bool>? Paused;
    public static event Action? Quitting;

    internal static void RaisePaused(bool paused) => Paused?.Invoke(paused);
    internal static void RaiseQuitting() => Quitting?.Invoke();

    public static bool RunsInBackground { get; set; } = default!;
    public static bool StaysAwake { get; set; } = default!;
    public static int FramesPerSecond { get; set; } = default!;
    public static int VSync { get; set; } = default!;
    public static int Quality { get; set; } = default!;
    public static bool IsDebug => default!;
    public static string DataFolder => default!;
    public static string PackagedFolder => default!;
    public static string CacheFolder => default!;
    public static string Clipboard { get; set; } = default!;
    public static void OpenAddress(string address) { }
}

public sealed record AppOptions(bool Window = true, string Title = "", string Content = "content", string? Data = null);
