namespace Courtlark.Match.Tests;

/// <summary>Replaces the process's logger, so nothing else may run meanwhile.</summary>
[CollectionDefinition(DisableParallelization = true)]
public class LoggerCollection;

[Collection<LoggerCollection>]
public class DebugTests
{
    sealed class Recorder(bool on) : ILogger
    {
        public readonly List<string> Calls = [];
        public bool enabled => on;

        public void Log(object? message) => Calls.Add($"Log {message}");
        public void LogWarning(object? message) => Calls.Add($"Warning {message}");
        public void LogError(object? message) => Calls.Add($"Error {message}");
        public void LogException(Exception exception) => Calls.Add($"Exception {exception.Message}");
        public void LogFormat(string format, params object?[] args) => Calls.Add($"Log {format} {args.Length}");
        public void LogWarningFormat(string format, params object?[] args) => Calls.Add($"Warning {format} {args.Length}");
        public void LogErrorFormat(string format, params object?[] args) => Calls.Add($"Error {format} {args.Length}");

        public void Assert(bool condition) => Calls.Add("Assert");
        public void Assert(bool condition, object? message) => Calls.Add("Assert");
        public void AssertFormat(bool condition, string format, params object?[] args) => Calls.Add("Assert");
        public void Break() => Calls.Add("Break");
        public void DebugBreak() => Calls.Add("Break");
    }

    [Fact]
    public void Assertions_are_error_lines_and_formats_pass_unjoined()
    {
        var usual = Debug.logger;
        try
        {
            var recorder = new Recorder(on: true);
            Debug.logger = recorder;
            Debug.Assert(true);
            Debug.Assert(false);
            Debug.Assert(false, "late");
            Debug.AssertFormat(false, "{0} of {1}", 1, 2);
            Debug.LogFormat("{0}", 1);
            Debug.LogWarning("odd");
            Debug.LogException(new("lost"));
            Assert.Equal(
                ["Error Assertion failed.", "Error late", "Error {0} of {1} 2", "Log {0} 1", "Warning odd", "Exception lost"],
                recorder.Calls);

            recorder = new Recorder(on: false);
            Debug.logger = recorder;
            Debug.Assert(false);
            Debug.LogError("unheard");
            Assert.Empty(recorder.Calls);
        }
        finally
        {
            Debug.logger = usual;
        }
    }
}
