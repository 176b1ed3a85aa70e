using System.Collections;
using Courtlark.Client;
using Courtlark.Match;

namespace Courtlark.Benchmarks.Matches;

/// <summary>The game's own tables, for matches without a running client.</summary>
sealed class GameTables : ConfigManager.ICustomizer
{
    static readonly string folder = Path.Combine(AppContext.BaseDirectory, "content", "Config");

    public static void Load()
    {
        ConfigManager.Instance.Initialize(new GameTables());
        foreach (var group in Enum.GetValues<EnumConfigGroup>())
            if (group != EnumConfigGroup.Count) ConfigManager.Instance.ParseGroupSync(group);
    }

    /// <summary>A table of which the match knows nothing.</summary>
    public static void Read(string name, Action<TableRow> read) =>
        TableText.Read(name, File.ReadAllText(Path.Combine(folder, name + ".txt")), read, TableOptions.LineFeeds);

    public void RegisterConfigs(ConfigManager manager)
    {
        // Other tables ask these while they are read.
        Type[] first = [typeof(CommonConfig), typeof(AttrNameConfig), typeof(GameMatchConfig)];
        var all = typeof(ConfigBase).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(ConfigBase)) && !type.IsAbstract);
        var register = typeof(ConfigManager).GetMethod(nameof(ConfigManager.RegisterConfig))!;
        // What the buttons stand for is the client's.
        foreach (var type in first.Union(all).Append(typeof(KeySettingConfig)))
            register.MakeGenericMethod(type).Invoke(manager, [EnumConfigGroup.Match]);
    }

    public (string? Text, string? MD5) LoadText(string filename) => (File.ReadAllText(Path.Combine(folder, filename + ".txt")), "");

    public (byte[]? Bytes, string? MD5) LoadBytes(string filename) => (File.ReadAllBytes(Path.Combine(folder, filename + ".bytes")), "");

    public void StartCoroutine(IEnumerator routine) => throw new NotSupportedException();

    public void OnComplete() { }

    public void Clear() { }
}
