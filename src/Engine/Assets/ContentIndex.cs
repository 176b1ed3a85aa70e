namespace Courtlark.Engine;

/// <summary>Finds files by their path without extension; upper and lower case are alike.</summary>
sealed class ContentIndex
{
    readonly Dictionary<string, List<ContentFile>> files = new(StringComparer.OrdinalIgnoreCase);

    readonly Dictionary<string, ContentFile[]> folders = new(StringComparer.OrdinalIgnoreCase);

    public IEnumerable<string> Paths => files.Keys;

    public static ContentIndex OfFolder(string folder)
    {
        var index = new ContentIndex();
        if (Directory.Exists(folder))
            foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
                index.Add(Path.GetRelativePath(folder, file), () => File.ReadAllBytes(file));
        return index;
    }

    public void Add(string path, Func<byte[]> read)
    {
        path = path.Replace('\\', '/');
        var key = Path.ChangeExtension(path, null);
        if (!files.TryGetValue(key, out var same))
            files.Add(key, same = []);
        if (same.Find(file => file.Path.Equals(path, StringComparison.OrdinalIgnoreCase)) is { } other)
            Log.Warning($"'{path}' is hidden by '{other.Path}': upper and lower case are alike");
        else
            same.Add(new(path, this, read));
    }

    public IReadOnlyList<ContentFile> Find(string path) => files.TryGetValue(path.Trim('/'), out var found) ? found : [];

    /// <summary>The folder as a whole, for assets that are made of many files.</summary>
    public IReadOnlyList<ContentFile> FindFolder(string path)
    {
        path = path.Trim('/');
        if (!folders.TryGetValue(path, out var found))
            folders.Add(path, found = files.Keys.Any(file => file.StartsWith(path + "/", StringComparison.OrdinalIgnoreCase)) ? [new(path + ContentFile.FOLDER, this, () => [])] : []);
        return found;
    }

    /// <summary>All folders of that name, wherever they lie.</summary>
    public IEnumerable<ContentFile> FoldersNamed(string name) => files.Keys
        .Select(path => (Path: path, Start: $"/{path}".IndexOf($"/{name}/", StringComparison.OrdinalIgnoreCase)))
        .Where(found => found.Start >= 0).Select(found => found.Path[..(found.Start + name.Length)])
        .Distinct(StringComparer.OrdinalIgnoreCase).SelectMany(FindFolder);

    /// <summary>All files in a folder and the folders below it, or of that path itself, by their names.</summary>
    public IEnumerable<ContentFile> Below(string folder)
    {
        folder = folder.Trim('/');
        return files.Where(entry => folder.Length == 0 || entry.Key.Equals(folder, StringComparison.OrdinalIgnoreCase)
                || entry.Key.StartsWith(folder + "/", StringComparison.OrdinalIgnoreCase))
            .OrderBy(entry => entry.Key, StringComparer.OrdinalIgnoreCase).SelectMany(entry => entry.Value);
    }
}
