namespace GameCore;

/// <summary>
/// Where files lie in the cache folder and beside it, by kind and by position; dumps ask for it. The asset loader has paths of its own:
/// <see cref="Loader.CCommonPath"/>.
/// </summary>
public static class CCommonPath
{
    public enum EResType { Model, Effect, Character, Audio, Scene, Map, Material }
    public enum EResPos { Auto, Local, Streaming, Persistent }

    public const string FILEINFO_PATH = "fileinfo.xml";
    public const string DIR_RES = "res", DIR_RES_IOS = "res_ios";
    public const string CURRENT_RESDIR = DIR_RES;

    public static string GetKerroPath(string path) => path.Replace('\\', '/');

    /// <summary>From the folder "mobile" on; without one, the whole path.</summary>
    public static string GetSubResPath(string path) => path[(path.IndexOf("/mobile/", StringComparison.Ordinal) + 1)..];
    public static string GetAssetPath(string resPath) => $"Assets/gameres/{resPath}";
    public static string GetResName(string resPath) => Path.GetFileNameWithoutExtension(GetKerroPath(resPath));

    public static string GetResPath(EResType kind, string name) => kind switch
    {
        EResType.Model => $"{CURRENT_RESDIR}/model/{name}",
        EResType.Effect => $"{CURRENT_RESDIR}/effect/{name}",
        EResType.Character => $"{CURRENT_RESDIR}/character/{name}",
        EResType.Audio => $"{CURRENT_RESDIR}/sound/{name}",
        EResType.Scene => $"scenes/{name}",
        EResType.Map => $"{CURRENT_RESDIR}/map/{name}",
        EResType.Material => $"{CURRENT_RESDIR}/material/{name}",
        _ => "",
    };

    public static string GetFullPath(EResPos position, string resPath) => position switch
    {
        EResPos.Local => $"{Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory)}/gameres/{resPath}",
        EResPos.Streaming => $"{App.PackagedFolder}/gamebundle/{resPath}",
        EResPos.Persistent or EResPos.Auto => Path.Combine($"{App.DataFolder}/gamebundle", resPath),
        _ => "",
    };

    public static bool Exists(EResPos position, string resPath) => File.Exists(GetFullPath(position, resPath));
    public static string PathPrefix(EResPos position) => position == EResPos.Streaming && !OperatingSystem.IsWindows() ? "" : "file:///";
    public static string GetLocalUrl(EResPos position, string resPath) => PathPrefix(position) + GetFullPath(position, resPath);

    /// <summary>No resource lies on a server.</summary>
    public static string GetRemoteUrl(string resPath) => "";

    /// <summary>Starts to read the file; a routine waits for the task.</summary>
    public static Task<byte[]> CreateWww(EResPos position, string resPath) => File.ReadAllBytesAsync(GetFullPath(position, resPath));

    /// <summary>A local file needs no cache, so the version plays no part.</summary>
    public static Task<byte[]> CreateCacheWww(EResPos position, string resPath, int version) => CreateWww(position, resPath);
}
