namespace Loader;

/// <summary>Assets that an update brought, in bundles of their own; they take the place of those with the same path.</summary>
public sealed class CDynamicLoader : Singleton<CDynamicLoader>
{
    const string MAP = "bundlemap.map.txt";

    /// <summary>Seconds that a bundle stays open after it was last asked.</summary>
    const float ReleaseInterval = 15;

    /// <summary><paramref name="touchTime"/>: when it was last asked. One that others need stays open for good.</summary>
    readonly record struct BundleAccessInfo(float touchTime, Bundle bundle, bool isDependency);

    /// <summary>By resource path, the bundle that has it.</summary>
    readonly Dictionary<string, string> dynamicAssetMap = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, DynamicBundleItem> allBundleInfoMap = [];

    /// <summary>Until the next scene. What was not found is remembered as well.</summary>
    readonly Dictionary<string, EngineObject?> cachedAssetDic = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, BundleAccessInfo> cachedBundleDic = [];
    readonly List<string> needUnloadAssetBundle = [];

    public CDynamicLoader() => Init();

    static string PathOf(string file) => CCommonPath.AB_ROOT_DIR + file;

    /// <summary>Again after each update, which may have replaced bundles that are open.</summary>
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

    /// <summary>An asset in two bundles comes from the first. Nothing of a broken map counts.</summary>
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

    /// <summary>Opens what the bundle needs, and loads all of it.</summary>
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

    /// <summary>Every frame.</summary>
    public void OnUpdate()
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
