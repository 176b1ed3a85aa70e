namespace Loader;

/// <summary>Loads from the hot-update bundles of patches, whose assets replace the shipped ones of the same path.</summary>
public sealed class CDynamicLoader : Singleton<CDynamicLoader>
{
    const string MAP = PackUtils.BUNDLEMAP_FILE;

    /// <summary>Seconds that a bundle stays open after its last use.</summary>
    const float ReleaseInterval = 15;

    /// <summary><paramref name="touchTime"/>: the real time of its last use. A dependency is never closed.</summary>
    readonly record struct BundleAccessInfo(float touchTime, Bundle bundle, bool isDependency);

    /// <summary>Bundle names by resource path.</summary>
    readonly Dictionary<string, string> dynamicAssetMap = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, DynamicBundleItem> allBundleInfoMap = [];

    /// <summary>Emptied at each scene switch. Failed loads are cached as null.</summary>
    readonly Dictionary<string, EngineObject?> cachedAssetDic = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, BundleAccessInfo> cachedBundleDic = [];
    readonly List<string> needUnloadAssetBundle = [];

    public CDynamicLoader() => Init();

    static string PathOf(string file) => CCommonPath.AB_ROOT_DIR + file;

    /// <summary>Runs again after patching, which may have replaced open bundles.</summary>
    public void Init()
    {
        foreach (var old in cachedBundleDic.Values)
            old.bundle.Close(destroyLoaded: false);
        cachedBundleDic.Clear();
        cachedAssetDic.Clear();
        SceneManager.Instance.OnSceneLoad -= OnLeaveScene;
        SceneManager.Instance.OnSceneLoad += OnLeaveScene;
        GetBundleMap();
    }

    public void GetBundleMap()
    {
        if (File.Exists(PathOf(MAP)))
            ParseBundleMap(File.ReadAllText(PathOf(MAP)));
    }

    /// <summary>An asset listed in two bundles comes from the first. A malformed map is dropped as a whole.</summary>
    public void ParseBundleMap(string text)
    {
        allBundleInfoMap.Clear();
        dynamicAssetMap.Clear();
        try
        {
            foreach (var item in DynamicBundleItem.ReadAll(text))
            {
                allBundleInfoMap.Add(item.bundleName, item);
                foreach (var asset in item.allAssets)
                    dynamicAssetMap.TryAdd(DynamicBundleItem.KeyOf(asset), item.bundleName);
            }
        }
        catch (Exception error) when (error is FormatException or ArgumentException)
        {
            allBundleInfoMap.Clear();
            dynamicAssetMap.Clear();
            Log.Error($"{PathOf(MAP)}: {error.Message}");
        }
    }

    public bool IsDynamicRes(string name) => dynamicAssetMap.TryGetValue(name, out var bundle) && File.Exists(PathOf(bundle));

    public T? SyncGetAsset<T>(string name) where T : EngineObject
    {
        if (!dynamicAssetMap.TryGetValue(name, out var bundleName))
            return null;
        if (cachedAssetDic.TryGetValue(name, out var known) && known is null or T)
            return known as T;
        if (Open(bundleName, isDependency: false) is not { } bundle)
            return null;
        EnsureBundleDepency(bundleName);
        var asset = bundle.Load<T>(Path.GetFileName(name));
        CacheAsset(name, asset);
        return asset;
    }

    /// <summary>Opens the bundle's dependencies, and loads all their assets.</summary>
    public void EnsureBundleDepency(string bundleName)
    {
        if (!allBundleInfoMap.TryGetValue(bundleName, out var item))
            return;
        foreach (var needed in item.allDep)
            if (!cachedBundleDic.ContainsKey(needed) && Open(needed, isDependency: true) is { } bundle && allBundleInfoMap.TryGetValue(needed, out var other))
                foreach (var asset in other.allAssets)
                    CacheAsset(asset, bundle.Load<EngineObject>(Path.GetFileNameWithoutExtension(asset)));
    }

    public void CacheAsset(string name, EngineObject? asset) => cachedAssetDic.TryAdd(name, asset);

    public void OnUpdate() => FixUnloadBundle();

    /// <summary>Closes the bundles that have been idle for longer than the release interval.</summary>
    void FixUnloadBundle()
    {
        foreach (var (name, info) in cachedBundleDic)
            if (!info.isDependency && Clock.RealNow - info.touchTime > ReleaseInterval)
                needUnloadAssetBundle.Add(name);
        foreach (var name in needUnloadAssetBundle)
            if (cachedBundleDic.Remove(name, out var idle))
                idle.bundle.Close(destroyLoaded: false);
        needUnloadAssetBundle.Clear();
    }

    public void OnLeaveScene() => ClearCache();

    public void ClearCache()
    {
        cachedAssetDic.Clear();
        Assets.Sweep();
    }

    Bundle? Open(string name, bool isDependency)
    {
        if (cachedBundleDic.TryGetValue(name, out var known))
        {
            cachedBundleDic[name] = known with { touchTime = Clock.RealNow };
            return known.bundle;
        }
        var bundle = Bundle.Open(PathOf(name));
        if (bundle != null)
            cachedBundleDic.Add(name, new(Clock.RealNow, bundle, isDependency));
        return bundle;
    }
}
