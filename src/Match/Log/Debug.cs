namespace Courtlark.Match;

/// <summary>
/// The match's way to the log. Without a logger, or switched off, every call does nothing; up to six values then cost
/// nothing either. An assertion that fails is one error line; the caller goes on.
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

    /// <summary>Whether anybody reads the log; check it before building texts for it.</summary>
    public static bool IsRead => Active != null;

    public static void Log(object? message) => Active?.Log(message);
    public static void LogFormat(string format, params object?[] args) => Active?.LogFormat(format, args);
    public static void LogFormat<T1>(string format, T1 a) => Active?.LogFormat(format, a);
    public static void LogFormat<T1, T2>(string format, T1 a, T2 b) => Active?.LogFormat(format, a, b);
    public static void LogFormat<T1, T2, T3>(string format, T1 a, T2 b, T3 c) => Active?.LogFormat(format, a, b, c);
    public static void LogFormat<T1, T2, T3, T4>(string format, T1 a, T2 b, T3 c, T4 d) => Active?.LogFormat(format, a, b, c, d);
    public static void LogFormat<T1, T2, T3, T4, T5>(string format, T1 a, T2 b, T3 c, T4 d, T5 e) => Active?.LogFormat(format, a, b, c, d, e);
    public static void LogFormat<T1, T2, T3, T4, T5, T6>(string format, T1 a, T2 b, T3 c, T4 d, T5 e, T6 f) => Active?.LogFormat(format, a, b, c, d, e, f);
    public static void LogWarning(object? message) => Active?.LogWarning(message);
    public static void LogWarningFormat(string format, params object?[] args) => Active?.LogWarningFormat(format, args);
    public static void LogWarningFormat<T1>(string format, T1 a) => Active?.LogWarningFormat(format, a);
    public static void LogWarningFormat<T1, T2>(string format, T1 a, T2 b) => Active?.LogWarningFormat(format, a, b);
    public static void LogWarningFormat<T1, T2, T3>(string format, T1 a, T2 b, T3 c) => Active?.LogWarningFormat(format, a, b, c);
    public static void LogWarningFormat<T1, T2, T3, T4>(string format, T1 a, T2 b, T3 c, T4 d) => Active?.LogWarningFormat(format, a, b, c, d);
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

    public static void AssertFormat<T1>(bool condition, string format, T1 a)
    {
        if (!condition)
            LogErrorFormat(format, a);
    }
}
