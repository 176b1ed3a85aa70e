namespace Loader;

/// <summary>Where the loaders find bundles, in the layout in which each resource path has one of its own.</summary>
public static class CCommonPath
{
    const string EXTENSION = ".ab";

    /// <summary>Assets come from content/ instead of bundles.</summary>
    public static bool IS_DEV = true;

    public static string AB_MANIFEST_NAME => "Android";
    public static string AB_ROOT_DIR => $"{App.DataFolder}/{AB_MANIFEST_NAME}/";
    public static string AB_MANIFEST_PATH => AB_ROOT_DIR + AB_MANIFEST_NAME;

    public static string GetResName(string path)
    {
        var name = Path.GetFileName(path);
        return Path.GetExtension(name) is { Length: > 0 } extension ? name.Replace(extension, "") : name;
    }

    public static string GetAbName(string path) => path.ToLowerInvariant() + EXTENSION;
    public static string GetAbFullPath(string path) => AB_ROOT_DIR + path;
    public static string GetResPathFromAbPath(string abPath) =>
        Path.GetExtension(abPath) is { Length: > 0 } extension ? abPath.Replace(extension, "") : abPath;
    public static string GetResFullPath(string path) => IS_DEV ? path : AB_ROOT_DIR + GetAbName(path);
    public static string GetResFullPathWWW(string path) => $"file:///{AB_ROOT_DIR}{GetAbName(path)}";
    public static string GetBundlePath(string name, bool persistent) =>
        $"{(persistent ? App.DataFolder : App.PackagedFolder)}/{AB_MANIFEST_NAME}/{name.ToLowerInvariant()}";
    public static bool Exists(string path) => File.Exists(SafeFiles.Readable(path));
}
