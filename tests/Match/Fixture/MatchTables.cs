using System.Collections;

namespace Courtlark.Match.Tests;

/// <summary>
/// A small set of tables that a match can be built from. Every table class of the match is registered; a file that isn't
/// given here is empty. In the texts a bar stands for the tab between cells.
/// </summary>
public static partial class MatchTables
{
    static readonly Lock loading = new();
    static readonly Lazy<Dictionary<string, string>> files = new(Files);
    static bool loaded;

    /// <summary>Reads the tables once for the whole run.</summary>
    public static void Load()
    {
        lock (loading)
        {
            if (loaded) return;
            ConfigManager.Instance.Initialize(new Source());
            foreach (var group in Enum.GetValues<EnumConfigGroup>())
                if (group != EnumConfigGroup.Count) ConfigManager.Instance.ParseGroupSync(group);
            loaded = true;
        }
    }

    public static T Get<T>() where T : ConfigBase
    {
        Load();
        return ConfigManager.Instance.GetConfig<T>();
    }

    /// <summary>A file as the tables read it; the recorded shots are the game's own.</summary>
    public static string? Text(string filename)
    {
        if (filename.StartsWith("shoot"))
            return File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "content", "Config", filename + ".txt"));
        if (!files.Value.TryGetValue(filename, out var text))
            return null;
        return text.StartsWith('<') || text.Contains('\t') ? text : text.Replace('|', '\t').ReplaceLineEndings("\r\n");
    }

    sealed class Source : ConfigManager.ICustomizer
    {
        public (string? Text, string? MD5) LoadText(string filename) => (Text(filename), "");

        public (byte[]? Bytes, string? MD5) LoadBytes(string filename) =>
            filename.StartsWith("AnimationSample") ? (TestClips.File(), "") : (null, null);

        public void Clear() { }

        public void StartCoroutine(IEnumerator routine)
        {
            while (routine.MoveNext())
                if (routine.Current is IEnumerator inner) StartCoroutine(inner);
        }

        public void RegisterConfigs(ConfigManager manager)
        {
            // Other tables ask these while they are read.
            Type[] first = [typeof(CommonConfig), typeof(AttrNameConfig), typeof(GameMatchConfig)];
            var all = typeof(ConfigBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(ConfigBase)) && !type.IsAbstract);
            var register = typeof(ConfigManager).GetMethod(nameof(ConfigManager.RegisterConfig))!;
            foreach (var type in first.Union(all)) register.MakeGenericMethod(type).Invoke(manager, [EnumConfigGroup.Match]);
        }

        public void OnComplete() { }
    }
}
