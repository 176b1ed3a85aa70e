namespace Loader;

/// <summary>
/// A bundle that <see cref="CDynamicLoader"/> loads resources from; its name is that of its file. The map of all bundles has
/// "BundleCount:2" in its first line, and for each bundle its name, "Asset:3" and so many paths, "Dep:1" and so many names of bundles
/// that it needs. Paths and names are indented by one character.
/// </summary>
public sealed record DynamicBundleItem(string bundleName, string[] allAssets, string[] allDep)
{
    const string ROOT = "assets/resources/";

    /// <summary>"assets/resources/ui/ball.png" is what the client knows as "ui/ball".</summary>
    public static string KeyOf(string asset)
    {
        var path = asset.Replace(ROOT, "");
        return path.LastIndexOf('.') is >= 0 and var point ? path[..point] : path;
    }

    /// <summary>Throws a <see cref="FormatException"/> that names the line.</summary>
    public static DynamicBundleItem[] ReadAll(string text)
    {
        var lines = text.Split('\n');
        var next = 0;
        var items = new DynamicBundleItem[Count("BundleCount:")];
        for (var i = 0; i < items.Length; i++)
            items[i] = new(Line(), List("Asset:"), List("Dep:"));
        return items;

        string Line() => next < lines.Length ? lines[next++].TrimEnd('\r') : throw new FormatException($"there should be more than {next} lines");

        int Count(string title) => Line() is var line && line.StartsWith(title, StringComparison.Ordinal) && uint.TryParse(line[title.Length..], out var count) && count <= lines.Length
            ? (int)count
            : throw new FormatException($"line {next} should be '{title}' and a number, not '{line}'");

        string[] List(string title)
        {
            var list = new string[Count(title)];
            for (var i = 0; i < list.Length; i++)
                list[i] = Line() is { Length: > 1 } line ? line[1..] : throw new FormatException($"line {next} should have a name");
            return list;
        }
    }
}
