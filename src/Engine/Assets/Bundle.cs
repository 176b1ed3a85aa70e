using System.IO.Compression;

namespace Courtlark.Engine;

/// <summary>A ZIP file with a part of content. A manifest bundle also holds "Needs.txt": a bundle in each line, then those that it needs.</summary>
public sealed class Bundle : EngineObject
{
    readonly ZipArchive archive;
    readonly ContentIndex index = new();
    readonly Lazy<Dictionary<string, string[]>> needs;

    Bundle(ZipArchive archive, string name)
    {
        Name = name;
        this.archive = archive;
        foreach (var entry in archive.Entries)
            if (!entry.FullName.EndsWith('/'))
                index.Add(entry.FullName, () => Read(entry));
        needs = new(ReadNeeds);
        Assets.Join(index);
    }

    public bool IsOpen { get; private set; } = true;

    /// <summary>Null when the file is missing or is no bundle.</summary>
    public static Bundle? Open(string file) => File.Exists(file) ? Open(File.ReadAllBytes(file), Path.GetFileNameWithoutExtension(file)) : null;

    public static Bundle? Open(byte[] bytes) => Open(bytes, "");

    /// <summary>By its path in the bundle, or by its bare name; that of a folder, too, for assets that are made of many files.</summary>
    public T? Load<T>(string name) where T : class
    {
        if (!IsOpen)
            return null;
        if (index.Find(name).Count > 0)
            return Assets.Load(typeof(T), name, index) as T;
        var named = index.Below("").Where(file => file.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        return Assets.LoadAll<T>(named.Concat(index.FoldersNamed(name))).FirstOrDefault();
    }

    public List<T> LoadAll<T>() where T : class => IsOpen ? Assets.LoadAll<T>(index.Below("")) : [];

    /// <summary>What was loaded from it stays in use, unless it is to be destroyed.</summary>
    public void Close(bool destroyLoaded)
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        Assets.Forget(index, destroyLoaded);
        archive.Dispose();
        Gone = true;
    }

    /// <summary>The names of all bundles that a bundle needs; asked of the manifest bundle.</summary>
    public IReadOnlyList<string> NeedsOf(string bundle) => needs.Value.GetValueOrDefault(bundle, []);

    static Bundle? Open(byte[] bytes, string name)
    {
        try
        {
            return new(new ZipArchive(new MemoryStream(bytes)), name);
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    static byte[] Read(ZipArchiveEntry entry)
    {
        using var from = entry.Open();
        using var bytes = new MemoryStream();
        from.CopyTo(bytes);
        return bytes.ToArray();
    }

    Dictionary<string, string[]> ReadNeeds()
    {
        var found = new Dictionary<string, string[]>(StringComparer.OrdinalIgnoreCase);
        foreach (var line in (Load<TextAsset>("Needs")?.Text ?? "").Split('\n'))
            if (line.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries) is [var bundle, .. var needed])
                found[bundle] = needed;
        return found;
    }
}
