namespace HalvexSDK;

public enum LogLevel
{
    Log,
    Warning,
    Error,
}

/// <summary>The account SDK's log. No line may carry a token, a password or a verification code.</summary>
public static class HalvexLog
{
    static LogLevel level;

    public static void SetLevel(LogLevel lowest) => level = lowest;

    public static void Log(string message) => Write(LogLevel.Log, LogKind.Log, message);
    public static void LogWarning(string message) => Write(LogLevel.Warning, LogKind.Warning, message);
    public static void LogError(string message) => Write(LogLevel.Error, LogKind.Error, message);

    static void Write(LogLevel weight, LogKind kind, string message)
    {
        if (level <= weight)
            Courtlark.Engine.Log.Write(kind, $"[HalvexSDK] : {message}");
    }
}
