namespace Courtlark.Client;

/// <summary>
/// The developers' console: the newest log lines of all threads, over whatever else is shown. <see cref="BuildParamGetter.LogDisplay"/>
/// switches it on.
/// </summary>
public sealed partial class ErrorDisplay : Component
{
    public sealed class Log
    {
        public LogKind type;
        public string log = "";
        public string stackTrace = "";
    }

    const int MOST_SCRIPTS = 10;

    public static ErrorDisplay? Instance { get; private set; }

    [Setting] public int maxCount = 200;

    /// <summary>Lines for scripts that are always offered.</summary>
    [Setting] public string[] presetScript = [];

    public bool frozen;

    /// <summary>An error pauses the game.</summary>
    public bool errorPause;
    public bool enableFilter = true;
    public readonly List<string> m_filters = [];

    /// <summary>The newest is the first.</summary>
    public readonly LinkedList<string> scriptHistory = [];

    /// <summary>How many of each kind are kept.</summary>
    public readonly int[] logCount = new int[5];

    /// <summary>Oldest first. Also the lock for itself, the next two fields and the counts.</summary>
    readonly Queue<Log> logs = [];

    /// <summary>Lines logged while the console is being drawn, so that its list doesn't change meanwhile.</summary>
    readonly Queue<Log> cache = [];
    Log? lastLog;
    bool inLayouting;
    bool showLog = true, showWarning = true, showError = true;
    bool isLoaded;
    volatile bool isPauseDue;
    volatile int frameCount, fixedUpdateCount;

    public static bool IsEnabled
    {
        get => Instance != null && Instance.Enabled;
        set
        {
            if (Instance != null)
                Instance.Enabled = value;
        }
    }

    protected override void OnCreated()
    {
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.SurvivesScenes = true;
        Enabled = BuildParamGetter.LogDisplay;
    }

    protected override void OnEnabled()
    {
        if (Instance != this)
            return;
        if (!isLoaded)
            ReadSettings();
        Engine.Log.Written += HandleLog;
    }

    protected override void OnDisabled()
    {
        if (Instance != this)
            return;
        Engine.Log.Written -= HandleLog;
        if (enableFunc)
            Open(false);
    }

    /// <summary>A console that was never on has nothing to keep.</summary>
    protected override void OnDestroyed()
    {
        if (isLoaded)
            WriteScriptHistory();
    }

    void ReadSettings()
    {
        isLoaded = true;
        ReadScriptHistory();
        for (var i = 0; Prefs.Get($"LogFilter{i}", "") is { Length: > 0 } filter; i++)
            m_filters.Add(filter);
        showLog = IsOn("LogEnableLog", showLog);
        showWarning = IsOn("LogEnableWarning", showWarning);
        showError = IsOn("LogEnableError", showError);
        errorPause = IsOn("LogErrorPause", errorPause);
        Object.GetOrAdd<ClientGame.TestScene>();
        Engine.Log.Enabled = true;
    }

    static bool IsOn(string key, bool missing) => Prefs.Get(key, 0) switch { 1 => true, -1 => false, _ => missing };
    static void Save(string key, bool isOn) => Prefs.Set(key, isOn ? 1 : -1);

    protected override void OnFixedStep() => fixedUpdateCount++;

    protected override void OnFrame()
    {
        frameCount++;
        if (isPauseDue)
        {
            isPauseDue = false;
            GameSystem.Instance.mClient?.pause = true;
        }
        if (Input.Down(Key.C) && !Input.Typing)
            Clear();
        if (logFilename.Length == 0)
            return;
        Engine.Log.Info($"Save log to file: {logFilename}");
        logFilename = "";
    }

    /// <summary>From any thread.</summary>
    public static void HandleLog(string text, string stackTrace, LogKind type) => Instance?.Receive(text, stackTrace, type);

    void Receive(string text, string stackTrace, LogKind type)
    {
        if (frozen || !Enabled)
            return;
        Log entry = new()
        {
            type = type,
            log = $"({DateTime.Now:HH:mm:ss.fff}-{frameCount} {fixedUpdateCount}) {text}",
            stackTrace = stackTrace.TrimEnd('\r', '\n'),
        };
        lock (logs)
        {
            if (inLayouting)
                cache.Enqueue(entry);
            else
                AddLog(entry);
            lastLog = entry;
        }
        // The game can be paused only on its own thread.
        if (errorPause && IsError(type))
            isPauseDue = true;
    }

    static bool IsError(LogKind type) => type is LogKind.Error or LogKind.Assert or LogKind.Exception;

    /// <summary>A script's error is logged without its place. This adds it to the last entry.</summary>
    public static void SupplementLastLogStackTrace(string text)
    {
        if (Instance?.lastLog is { } last)
            last.stackTrace += text;
    }

    public void AddLog(Log entry)
    {
        while (logs.Count > maxCount)
            logCount[(int)logs.Dequeue().type]--;
        logs.Enqueue(entry);
        logCount[(int)entry.type]++;
    }

    public void Clear()
    {
        lock (logs)
        {
            logs.Clear();
            cache.Clear();
            Array.Clear(logCount);
        }
    }

    /// <summary>A filter "~text" hides entries that contain the text. Of the other filters, if there are any, at least one must match.</summary>
    public bool Filter(string text)
    {
        if (!enableFilter)
            return true;
        bool isWanted = false, anyWanted = false;
        foreach (var filter in m_filters)
        {
            if (filter is ['~', .. var unwanted])
            {
                if (unwanted.Length > 0 && text.Contains(unwanted))
                    return false;
            }
            else if (filter.Length > 0)
            {
                anyWanted = true;
                isWanted |= text.Contains(filter);
            }
        }
        return isWanted || !anyWanted;
    }

    public void AddScriptHistory(string line)
    {
        if (line.Length == 0)
            return;
        scriptHistory.Remove(line);
        scriptHistory.AddFirst(line);
        while (scriptHistory.Count > MOST_SCRIPTS)
            scriptHistory.RemoveLast();
    }

    public void ReadScriptHistory()
    {
        scriptHistory.Clear();
        foreach (var line in presetScript)
            AddScriptHistory(line);
        for (var i = Prefs.Get("ScriptHistoryCount", 0) - 1; i >= 0; i--)
            AddScriptHistory(Prefs.Get($"ScriptHistory{i}", ""));
    }

    public void WriteScriptHistory()
    {
        Prefs.Set("ScriptHistoryCount", scriptHistory.Count);
        var i = 0;
        foreach (var line in scriptHistory)
            Prefs.Set($"ScriptHistory{i++}", line);
    }
}
