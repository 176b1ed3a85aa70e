using System.Collections;
using System.Reflection;

namespace Courtlark.Match.Tests;

/// <summary>
/// Puts tables of its own into the program's registry while a test class runs. Such classes belong to the collection
/// <see cref="Alone"/>, because the registry is one for the whole process.
/// </summary>
public abstract class OwnTables : ConfigManager.ICustomizer, IDisposable
{
    public const string Alone = "own tables";

    [CollectionDefinition(Alone, DisableParallelization = true)]
    public sealed class Collection;

    static readonly FieldInfo shared = typeof(Singleton<ConfigManager>).GetField("instance", BindingFlags.Static | BindingFlags.NonPublic)!;

    readonly object? others = GetOthers();

    protected OwnTables()
    {
        shared.SetValue(null, null);
        ConfigManager.Instance.Initialize(this);
        ConfigManager.Instance.ParseGroupSync(EnumConfigGroup.Match);
    }

    /// <summary>The common tables are read once for the whole run, and not into the registry of somebody else.</summary>
    static object? GetOthers()
    {
        MatchTables.Load();
        return shared.GetValue(null);
    }

    public void Dispose() => shared.SetValue(null, others);

    /// <summary>The text of a file, or none.</summary>
    protected abstract string? Text(string filename);

    /// <summary>Every table class of the match; other tables ask the first one while they are read.</summary>
    public static IEnumerable<Type> Types => new[] { typeof(AttrNameConfig) }.Union(
        from type in typeof(ConfigBase).Assembly.GetTypes()
        where type.IsSubclassOf(typeof(ConfigBase)) && !type.IsAbstract
        select type);

    public void RegisterConfigs(ConfigManager manager)
    {
        var register = typeof(ConfigManager).GetMethod(nameof(ConfigManager.RegisterConfig))!;
        foreach (var type in Types)
            register.MakeGenericMethod(type).Invoke(manager, [EnumConfigGroup.Match]);
    }

    public (string? Text, string? MD5) LoadText(string filename) => (Text(filename), "");

    public virtual (byte[]? Bytes, string? MD5) LoadBytes(string filename) => (null, null);

    public void StartCoroutine(IEnumerator routine) => throw new NotSupportedException();

    public void Clear()
    {
    }

    public void OnComplete()
    {
    }
}
