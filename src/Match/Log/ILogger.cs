namespace Courtlark.Match;

/// <summary>
/// Where the match's log lines go. Formats have numbered placeholders and come with their arguments, not yet joined;
/// their numbers may disagree, and a logger must bear that: most calls come from within a match step.
/// </summary>
public interface ILogger
{
    bool enabled { get; }
    void Assert(bool condition);
    void Assert(bool condition, object? message);
    void AssertFormat(bool condition, string format, params object?[] args);
    void Log(object? message);
    void LogError(object? message);
    void LogErrorFormat(string format, params object?[] args);
    void LogFormat(string format, params object?[] args);
    void LogWarning(object? message);
    void LogWarningFormat(string format, params object?[] args);
    void LogException(Exception exception);
    void Break();
    void DebugBreak();
}
