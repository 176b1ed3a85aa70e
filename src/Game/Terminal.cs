using System.Runtime.InteropServices;

namespace Courtlark.Game;

/// <summary>A program with a window has no terminal on Windows, not even the one in which it was started.</summary>
static class Terminal
{
    const int STARTED_FROM = -1;

    /// <summary>Before the first line is written.</summary>
    public static void Join()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(STARTED_FROM);
    }

    [DllImport("kernel32")]
    static extern bool AttachConsole(int process);
}
