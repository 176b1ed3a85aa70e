using System.Globalization;
using System.Runtime.CompilerServices;

namespace Courtlark.Match.Tests;

/// <summary>
/// Collects what the match logs on the test's own thread, so that tests can run side by side:
/// <c>using var log = new LogCapture();</c> and then <c>log.Errors</c>.
/// </summary>
public sealed class LogCapture : IDisposable
{
    [ThreadStatic] static LogCapture? current;
    readonly LogCapture? outer = current;

    public LogCapture() => current = this;

    public List<string> Lines { get; } = [];
    public List<string> Warnings { get; } = [];
    public List<string> Errors { get; } = [];

    public void Dispose() => current = outer;

    [ModuleInitializer]
    internal static void Install() => Debug.logger = new Logger();

    sealed class Logger : ILogger
    {
        public bool enabled => true;

        public void Log(object? message) => current?.Lines.Add($"{message}");
        public void LogWarning(object? message) => current?.Warnings.Add($"{message}");
        public void LogError(object? message) => current?.Errors.Add($"{message}");
        public void LogException(Exception exception) => current?.Errors.Add($"{exception}");
        public void LogFormat(string format, params object?[] args) => current?.Lines.Add(Join(format, args));
        public void LogWarningFormat(string format, params object?[] args) => current?.Warnings.Add(Join(format, args));
        public void LogErrorFormat(string format, params object?[] args) => current?.Errors.Add(Join(format, args));

        public void Assert(bool condition) { }
        public void Assert(bool condition, object? message) { }
        public void AssertFormat(bool condition, string format, params object?[] args) { }
        public void Break() { }
        public void DebugBreak() { }

        static string Join(string format, object?[] args) => string.Format(CultureInfo.InvariantCulture, format, args);
    }
}
