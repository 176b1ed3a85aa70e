namespace Courtlark.Match;

/// <summary>
/// The match's way to the log. Without a logger, or switched off, every call does nothing. An assertion that fails is
/// one error line; the caller goes on. Code that runs each step asks <see cref="logEnabled"/> before it builds arguments.
/// </summary>
public static class Debug
{
    public static bool logEnabled = true;
    static ILogger? _logger;

    public static ILogger? logger
    {
        get => _logger;
        set
        {
            _logger = value;
            logEnabled = value!.enabled;
        }
    }

    static ILogger? Active => logEnabled ? _logger : null;

    public static void Log(object? message) => Active?.Log(message);
    public static void LogFormat(string format, params object?[] args) => Active?.LogFormat(format, args);
    public static void LogWarning(object? message) => Active?.LogWarning(message);
    public static void LogWarningFormat(string format, params object?[] args) => Active?.LogWarningFormat(format, args);
    public static void LogError(object? message) => Active?.LogError(message);
    public static void LogErrorFormat(string format, params object?[] args) => Active?.LogErrorFormat(format, args);
    public static void LogException(Exception exception) => Active?.LogException(exception);

    public static void Assert(bool condition) => Assert(condition, "Assertion failed.");

    public static void Assert(bool condition, object? message)
    {
        if (!condition)
            LogError(message);
    }

    public static void AssertFormat(bool condition, string format, params object?[] args)
    {
        if (!condition)
            LogErrorFormat(format, args);
    }
}
