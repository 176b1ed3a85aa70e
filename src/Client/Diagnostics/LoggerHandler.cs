using System.Collections.Concurrent;
using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Courtlark.Client;

/// <summary>What becomes of the client's log lines: developers get a file of each run, and errors are reported to a server.</summary>
public static partial class LoggerHandler
{
    /// <summary>One report; the fields stand in it in this order.</summary>
    public readonly record struct ErrorData(string? AccountId, DateTime Time, string DeviceModel, string OperatingSystem, string UniqueIdentifier,
        string StackTrace, string LogString);

    const string FILE_LEVEL_ALL = "1";
    const string FILE_LEVEL_WARNINGS = "2";
    const long LARGEST_FILE = 200 << 20;

    static readonly Lock writing = new();
    static readonly ConcurrentQueue<(TraceType Type, string Text)> waiting = [];
    static StreamWriter? writer;
    static ErrorData _errorData;

    [GeneratedRegex(@"(.*?\..*?)\s+\(.*?\)\s+\(at\s+.*?:\d+\)")]
    private static partial Regex _methodCallPattern { get; }

    [GeneratedRegex(@"\s+\(at\s+(.*?\.cs|lua):(\d+)\)")]
    private static partial Regex _fileLinePattern { get; }

    public static void Init()
    {
        var level = ReadLevel(App.DataFolder);
        Log.Filter = level ?? LogKind.Log;

        // Without the level file the terminal shows only errors; the listeners still get every line.
        Log.Shown = level ?? LogKind.Error;
        _errorData = new() { DeviceModel = Device.Model, OperatingSystem = Device.System, UniqueIdentifier = "n/a" };
        // A restart from the login screen runs this again in the same process.
        CloseStreamWriter();
        Log.Written -= HandleLog;
        Log.Written -= ReportErrorData;
        Log.Written += HandleLog;
        Log.Written += ReportErrorData;
        if (!App.IsDebug)
            return;
        Log.Filter = Log.Shown = LogKind.Log;
        OpenFile();
    }

    /// <summary>Null when the level file is missing or unreadable. A line break after the digit is one character too many.</summary>
    public static LogKind? ReadLevel(string folder)
    {
        var file = Path.Combine(folder, "log.enable");
        try
        {
            return !File.Exists(file) ? null : File.ReadAllText(file) switch
            {
                FILE_LEVEL_ALL => LogKind.Log,
                FILE_LEVEL_WARNINGS => LogKind.Warning,
                _ => LogKind.Error,
            };
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static void OpenFile()
    {
        var now = DateTime.Now;
        var folder = Path.Combine(App.DataFolder, "orvellog");
        Directory.CreateDirectory(folder);
        var path = Path.Combine(folder, $"{now:yyyy_MM_dd_HH_mm_ss}.txt");
        Log.Warning($"日志路径:{path}");
        if (File.Exists(path) && new FileInfo(path).Length > LARGEST_FILE)
            File.Delete(path);
        lock (writing)
        {
            writer = new(path, append: true);
            writer.WriteLine($"{new string('=', 40)}启动时间：{now}{new string('=', 35)}\n");
            writer.Flush();
        }
    }

    public static void CloseStreamWriter()
    {
        lock (writing)
        {
            writer?.Close();
            writer = null;
        }
    }

    /// <summary>On the thread that logs.</summary>
    static void HandleLog(string logString, string stackTrace, LogKind type)
    {
        if (!App.IsDebug || GameSystem.Instance.mClient is not { } client)
            return;
        if (type is LogKind.Error or LogKind.Exception && client.mCurMatch != null)
        {
            waiting.Enqueue((type == LogKind.Error ? TraceType.LogError : TraceType.LogException, logString));
            if (EngineFramework.isMainThread)
                TraceWaiting();
        }
        var frame = EngineFramework.isMainThread ? Clock.Frame : 0;
        lock (writing)
        {
            writer?.WriteLine($"[{type}][{DateTime.Now:HH:mm:ss.fff}][{frame}] {logString} \n {stackTrace} \n");
            writer?.Flush();
        }
    }

    /// <summary>Adds what other threads have logged to the match's trace, which belongs to the main thread.</summary>
    public static void TraceWaiting()
    {
        while (waiting.TryDequeue(out var line))
            GameSystem.Instance.mClient?.mCurMatch?.tracer.Log(line.Type, line.Text);
    }

    /// <summary>On the thread that logs.</summary>
    static void ReportErrorData(string logString, string stackTrace, LogKind type)
    {
        if (type is LogKind.Error or LogKind.Exception && BuildParamGetter.ErrorLogUrl.Length > 0)
            _ = ReportToServer(_errorData with
            {
                AccountId = MainPlayer.Instance.AccountID,
                LogString = logString,
                StackTrace = ParseStackTrace(stackTrace),
                Time = DateTime.Now,
            });
    }

    /// <summary>The outcome is logged as information: an error would cause another report.</summary>
    static async Task ReportToServer(ErrorData data)
    {
        try
        {
            var (failure, _, _) = await JsonRequest.Transfer(() => JsonRequest.CreatePost(BuildParamGetter.ErrorLogUrl, Encoding.UTF8.GetString(Write(data))));
            Log.Info(failure == null ? "成功上报错误日志" : $"上报错误日志失败: {failure}");
        }
        catch (Exception error)
        {
            Log.Info($"上报错误日志时发生异常: {error.Message}");
        }
    }

    internal static byte[] Write(ErrorData data)
    {
        using var stream = new MemoryStream();
        using (var json = new Utf8JsonWriter(stream))
        {
            json.WriteStartObject();
            json.WriteString(nameof(data.AccountId), data.AccountId);
            json.WriteString(nameof(data.Time), data.Time.ToString("G", CultureInfo.InvariantCulture));
            json.WriteString(nameof(data.DeviceModel), data.DeviceModel);
            json.WriteString(nameof(data.OperatingSystem), data.OperatingSystem);
            json.WriteString(nameof(data.UniqueIdentifier), data.UniqueIdentifier);
            json.WriteString(nameof(data.StackTrace), data.StackTrace);
            json.WriteString(nameof(data.LogString), data.LogString);
            json.WriteEndObject();
        }
        return stream.ToArray();
    }

    /// <summary>The calls and their places, without what differs from device to device.</summary>
    public static string ParseStackTrace(string stackTrace)
    {
        var text = new StringBuilder("Method Call:\n");
        foreach (System.Text.RegularExpressions.Match call in _methodCallPattern.Matches(stackTrace))
            text.Append(call.Groups[1].Value).Append(";\n");
        text.Append("Method Call End\nFile and Line:\n");
        foreach (System.Text.RegularExpressions.Match place in _fileLinePattern.Matches(stackTrace))
            text.Append(place.Groups[1].Value).Append(':').Append(place.Groups[2].Value).Append(";\n");
        return text.Append("File and Line End\n").ToString();
    }

    /// <summary>Logs that a table lacks a row.</summary>
    public static void PrintConfigError(string configPath, int config_id) => Log.Error($"【配置错误】{configPath} 没有找到 config_id={config_id}");
}
