using System.Diagnostics;

namespace Courtlark.Client;

public enum WatcherID
{
    None,

    /// <summary>How many there are.</summary>
    Max,
}

/// <summary>Measures how long something takes, from where it is made to where it is disposed of. Sections without a watcher cost nothing.</summary>
public sealed class ProfileTool : IDisposable
{
    sealed class Watcher(WatcherID id)
    {
        public readonly WatcherID ID = id;
        public readonly Stopwatch watch = new();
        public int calls;
    }

    static readonly Watcher[] watcherPool = [.. Enumerable.Range(0, (int)WatcherID.Max).Select(id => new Watcher((WatcherID)id))];

    readonly WatcherID _watcherID;

    public ProfileTool(string name) { }
    public ProfileTool(string fmt, params object?[] args) { }

    public ProfileTool(WatcherID watcherID, string name)
    {
        _watcherID = watcherID;
        StartWatch(watcherID);
    }

    public ProfileTool(WatcherID watcherID, string fmt, params object?[] args) : this(watcherID, fmt) { }

    public void Dispose()
    {
        if (_watcherID != WatcherID.None)
            StopWatch(_watcherID);
    }

    public static void Begin(string name) { }
    public static void Begin(string nameFmt, params object?[] args) { }
    public static void Begin(string name, int id) { }
    public static void End() { }
    public static void End(int id) { }

    public static void StartWatch(WatcherID watcherID)
    {
        watcherPool[(int)watcherID].calls++;
        watcherPool[(int)watcherID].watch.Start();
    }

    public static void StopWatch(WatcherID watcherID) => watcherPool[(int)watcherID].watch.Stop();

    /// <summary>Milliseconds of each watcher, in a file of its own; the first then starts anew.</summary>
    public static void SaveWatchers()
    {
        using (var file = File.CreateText(Path.Combine(App.DataFolder, $"Watchers_{DateTime.Now:yyyy-MM-dd(HH.mm.ss)}.log")))
            foreach (var watcher in watcherPool)
            {
                var total = watcher.watch.Elapsed.TotalMilliseconds;
                file.WriteLine($"{watcher.ID,-40} Calls:{watcher.calls}\tTotal:{total:F3}\tAverage:{total / watcher.calls:F3}");
            }
        watcherPool[0].calls = 0;
        watcherPool[0].watch.Reset();
    }
}
