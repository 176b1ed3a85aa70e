using System.Collections;
using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;

namespace Courtlark.Match;

/// <summary>When a table is read: the first group at start, the others after sign-in.</summary>
public enum EnumConfigGroup
{
    Pre,
    Common,
    Hall,
    Match,

    /// <summary>The publisher's services.</summary>
    TOVIK,

    /// <summary>Also stands for no group.</summary>
    Count,
}

/// <summary>
/// Holds every table, reads them group by group, at once or a file a frame, and hands them out by type. What is broken in
/// a file never keeps the rest from being read, nor a group from being finished.
/// </summary>
public sealed class ConfigManager : Singleton<ConfigManager>
{
    /// <summary>What the program around the match decides: which tables there are and how routines run. It is their <see cref="ConfigBase.IConfigLoader"/> too.</summary>
    public interface ICustomizer : ConfigBase.IConfigLoader
    {
        /// <summary>Runs a routine on the main thread, a step each frame; a routine that it yields runs to its end first.</summary>
        void StartCoroutine(IEnumerator routine);

        void RegisterConfigs(ConfigManager manager);

        /// <summary>All groups are read.</summary>
        void OnComplete();
    }

    public sealed class GroupInfo(EnumConfigGroup group)
    {
        public readonly EnumConfigGroup group = group;
        public readonly List<ConfigBase> configs = [];
        public int totalFileCount;
        public bool isParsed;
    }

    GroupInfo[] groups = [];
    readonly Dictionary<Type, ConfigBase> dic_configs = [];
    readonly Queue<EnumConfigGroup> asyncParseQ = [];
    EnumConfigGroup _curParsingGroup = EnumConfigGroup.Count;
    int _parsedGroupCount;
    bool _completed;
    int _pendingFileCount;
    ICustomizer? _customizer;

    public bool initialized { get; private set; }

    /// <summary>Files asked for and not yet read. May be read on any thread.</summary>
    public int pendingFileCount => Volatile.Read(ref _pendingFileCount);

    public void Initialize(ICustomizer customizer)
    {
        if (initialized)
        {
            Debug.LogError("ConfigManager is initialized.");
            return;
        }
        _customizer = customizer;
        if (dic_configs.Count > 0)
        {
            dic_configs.Clear();
            Debug.LogError("ConfigManager Register 2 time!!!");
        }
        groups = [.. Enumerable.Range(0, (int)EnumConfigGroup.Count).Select(group => new GroupInfo((EnumConfigGroup)group))];
        customizer.RegisterConfigs(this);
        initialized = true;
    }

    public void RegisterConfig<T>(EnumConfigGroup group) where T : ConfigBase, new()
    {
        if (_customizer == null)
        {
            Debug.LogError("Set customizer before register configs.");
            return;
        }
        if (dic_configs.ContainsKey(typeof(T)))
        {
            Debug.LogErrorFormat("Config type {0} repeatedly registered.", typeof(T));
            return;
        }
        var config = new T { loader = _customizer };
        config.onFileParsed += () => Interlocked.Decrement(ref _pendingFileCount);
        groups[(int)group].configs.Add(config);
        groups[(int)group].totalFileCount += config.fileCount;
        dic_configs.Add(typeof(T), config);
    }

    /// <summary>The table of that type. Asking for one that nobody registered is a mistake in the program: it is logged, and there is none.</summary>
    public T GetConfig<T>() where T : ConfigBase => (T)GetConfigByType(typeof(T))!;

    public ConfigBase? GetConfigByType(Type type)
    {
        if (dic_configs.TryGetValue(type, out var config))
            return config;
        Debug.LogErrorFormat("No config module:{0}", type.FullName);
        return null;
    }

    public bool TryGetConfig<T>([NotNullWhen(true)] out T? config) where T : ConfigBase
    {
        config = dic_configs.GetValueOrDefault(typeof(T)) as T;
        return config != null;
    }

    public void LoadGroup(EnumConfigGroup group)
    {
        foreach (var config in groups[(int)group].configs)
            config.Load();
    }

    /// <summary>Reads a group at once.</summary>
    public void ParseGroupSync(EnumConfigGroup group)
    {
        if (IsRequested(group))
            return;
        var info = groups[(int)group];
        Interlocked.Add(ref _pendingFileCount, info.totalFileCount);
        _curParsingGroup = group;
        Debug.LogFormat("Begin parse config group:{0}", group);
        var watch = Stopwatch.StartNew();
        foreach (var config in info.configs)
            config.Parse();
        Finish(info, "End parse config group:{0}, time:{1}", watch);
        CheckCompletion();
    }

    /// <summary>Has a group read one file a frame, after those asked for before.</summary>
    public void QueueParseGroupAsync(EnumConfigGroup group)
    {
        Debug.LogFormat("Cur parsing group:{0}", group);
        if (_customizer == null)
        {
            Debug.LogError("Set customizer before async parse.");
            return;
        }
        if (IsRequested(group))
            return;
        lock (asyncParseQ)
            asyncParseQ.Enqueue(group);
        Interlocked.Add(ref _pendingFileCount, groups[(int)group].totalFileCount);
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (_curParsingGroup == EnumConfigGroup.Count && TryDequeue(out var group))
        {
            // Marked here and not by the routine, which may have to wait a frame for its first step.
            _curParsingGroup = group;
            _customizer!.StartCoroutine(ParseGroupCo(groups[(int)group]));
        }
        CheckCompletion();
    }

    public bool IsParsing()
    {
        Debug.Assert(pendingFileCount >= 0, "ConfigManager.pendingFileCount error.");
        return pendingFileCount != 0;
    }

    bool TryDequeue(out EnumConfigGroup group)
    {
        lock (asyncParseQ)
            return asyncParseQ.TryDequeue(out group);
    }

    bool IsRequested(EnumConfigGroup group)
    {
        if (groups[(int)group].isParsed || _curParsingGroup == group)
            return true;
        lock (asyncParseQ)
            return asyncParseQ.Contains(group);
    }

    IEnumerator ParseGroupCo(GroupInfo info)
    {
        Debug.LogFormat("Begin parse config group:{0} (Coroutine)", info.group);
        var watch = Stopwatch.StartNew();
        foreach (var config in info.configs)
            yield return config.ParseCo();
        Finish(info, "End parse config group:{0}, time:{1} (Coroutine)", watch);
    }

    void Finish(GroupInfo info, string message, Stopwatch watch)
    {
        info.isParsed = true;
        Debug.LogFormat(message, info.group, watch.ElapsedMilliseconds);
        _curParsingGroup = EnumConfigGroup.Count;
        _parsedGroupCount++;
    }

    void CheckCompletion()
    {
        if (_completed || _parsedGroupCount != (int)EnumConfigGroup.Count)
            return;
        _completed = true;
        _customizer!.Clear();
        _customizer.OnComplete();
    }

    /// <summary>The digests of all files, in the order of groups and tables.</summary>
    public List<FileMD5> GetMD5Map() => [.. groups.SelectMany(group => group.configs).SelectMany(config => config.GetMD5Map())];

    public void PrintMemoryUsage(TextWriter writer)
    {
        foreach (var config in dic_configs.Values)
            writer.WriteLine("Memory usage by parsing. {0} | {1}", config.GetType().Name, config.memorySize / 1024f / 1024f);
    }
}
