namespace GameCore;

/// <summary>Reads dumps and other files of the cache folder at once.</summary>
public static class CSyncLoader
{
    public static string LoadString(string resPath) => File.ReadAllText(CGamePath.MakeFullPath(CCommonPath.GetKerroPath(resPath)));

    /// <summary>Opens the bundle of that path for the asset that is named like its file. An asset of another type is a cast error.</summary>
    public static T? Load<T>(string resPath) where T : EngineObject
    {
        if (Bundle.Open(CGamePath.MakeFullPath($"res/{resPath}")) is not { } bundle)
            return null;
        var name = Path.GetFileName(resPath);
        var asset = bundle.Load<T>(name) ?? bundle.Load<EngineObject>(name);
        bundle.Close(destroyLoaded: asset == null);
        return (T?)asset;
    }

    public static Texture? LoadTexture(string resPath) => Load<Texture>(CCommonPath.GetKerroPath(resPath));
}
