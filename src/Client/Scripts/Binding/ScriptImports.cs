namespace Courtlark.Client;

/// <summary>The names that scripts can import, as Imports.txt lists them. A class is looked up when a script first asks for it.</summary>
static class ScriptImports
{
    /// <summary>By name, with low lines for its points: scripts may write either.</summary>
    static readonly Dictionary<string, (string Name, string Class)> entries =
        LuaScriptMgr.Embedded("Imports.txt").Split('\n', StringSplitOptions.TrimEntries).SelectMany(ReadLine).DistinctBy(entry => entry.Name)
            .ToDictionary(entry => Key(entry.Name));

    static readonly Lazy<HashSet<Type?>> listed = new(() => [.. Names.Select(Find)]);

    public static IEnumerable<string> Names => entries.Values.Select(entry => entry.Name);

    public static Type? Find(string name) => entries.TryGetValue(Key(name), out var entry) ? ClientClasses.Compose(entry.Class) : null;

    /// <summary>The global that an import sets: the name without its namespace.</summary>
    public static string GlobalOf(string name) => entries[Key(name)].Name.Split('.')[^1];

    public static bool Lists(Type type) => listed.Value.Contains(type);

    static string Key(string name) => name.Replace('.', '_');

    static IEnumerable<(string Name, string Class)> ReadLine(string line)
    {
        if (line is "" or ['#', ..])
            return [];
        if (line.Split(" = ") is [var name, var other])
            return [(name, other)];
        var (prefix, names) = line.Split(": ") is [var space, var rest] ? (space + ".", rest) : ("", line);
        return names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(own => (prefix + own, prefix + own));
    }
}
