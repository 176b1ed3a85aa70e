/*
 * Passes the match code's log calls straight to the engine log, keeping the level of each, so that
 * whatever listens there receives them too. The variants with a format string build their text
 * through Format first.
 */
namespace Courtlark.Client;

/// <summary>The match's lines go to the client's log.</summary>
public sealed class LoggerCoreAdapter : ILogger
{
    public bool enabled => Engine.Log.Enabled;

    /// <summary>
    /// A false condition passes silently here: it is neither logged nor thrown, so execution goes
    /// on after it.
    /// </summary>
    public void Assert(bool condition) { }
    public void Assert(bool condition, object? message) { }
    public void AssertFormat(bool condition, string format, params object?[] args) { }
    public void Log(object? message) => Engine.Log.Info($"{message}");
    public void LogError(object? message) => Engine.Log.Error($"{message}");
    public void LogErrorFormat(string format, params object?[] args) => Engine.Log.Error(Format(format, args));
    public void LogFormat(string format, params object?[] args) => Engine.Log.Info(Format(format, args));
    public void LogWarning(object? message) => Engine.Log.Warning($"{message}");
    public void LogWarningFormat(string format, params object?[] args) => Engine.Log.Warning(Format(format, args));
    public void LogException(Exception exception) => Engine.Log.Exception(exception);
    public void Break() => System.Diagnostics.Debugger.Break();
    public void DebugBreak() => System.Diagnostics.Debugger.Break();

    /// <summary>A mistake in a format must not end a match step.</summary>
    internal static string Format(string format, object?[] args)
    {
        try
        {
            return string.Format(format, args);
        }
        catch (FormatException)
        {
            // With "{0} of {1}" and the single argument 7, string.Format throws, and the line
            // becomes "{0} of {1} (7)", so the values still reach the log.
            return $"{format} ({string.Join(", ", args)})";
        }
    }
}
