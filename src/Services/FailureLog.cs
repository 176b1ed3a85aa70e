namespace Courtlark.Services;

/// <summary>Tells the host of failures that may come again at once, each in one line a minute: they must not fill his disk.</summary>
sealed class FailureLog(ServiceOptions options)
{
    static readonly TimeSpan interval = TimeSpan.FromMinutes(1);

    readonly Dictionary<string, TimeSpan> toldAt = [];

    /// <summary>Called from one thread at a time.</summary>
    public void Add(string failure)
    {
        var now = options.Uptime;
        foreach (var (old, at) in toldAt)
            if (now - at >= interval)
                toldAt.Remove(old);
        if (toldAt.TryAdd(failure, now))
            options.Log(failure);
    }
}
