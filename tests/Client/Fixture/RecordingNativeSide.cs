namespace Courtlark.Client.Tests;

/// <summary>Stands in for the native side until it is disposed of: notes every call and gives the results that a test has laid out.</summary>
public sealed class RecordingNativeSide : INativeSide, IDisposable
{
    readonly INativeSide before = NativeSide.Current;

    public RecordingNativeSide() => NativeSide.Current = this;

    public List<(NativeObject Target, string Method, object?[] Arguments)> Calls { get; } = [];

    /// <summary>By method name. An exception is thrown instead of returned.</summary>
    public Dictionary<string, object?> Results { get; } = [];
    public HashSet<string> Granted { get; } = [];
    public List<string> Requested { get; } = [];

    /// <summary>The calls, each as "target.method(a,b)".</summary>
    public List<string> Texts => Calls.ConvertAll(call => $"{call.Target}.{call.Method}({string.Join(',', call.Arguments)})");

    public bool IsAvailable => true;

    public NativeObject Create(string className) => new(className);

    public object? Call(NativeObject target, string method, object?[] arguments)
    {
        Calls.Add((target, method, arguments));
        var result = Results.GetValueOrDefault(method);
        return result is Exception error ? throw error : result;
    }

    public bool HasPermission(string permission) => Granted.Contains(permission);
    public void RequestPermission(string permission) => Requested.Add(permission);
    public void Dispose() => NativeSide.Current = before;
}
