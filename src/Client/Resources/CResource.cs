/*
 * Keeps one entry per resource path, which may hold a single asset, an array of assets and an open
 * bundle. CSyncLoader asks here before it opens a file and adds what it has loaded. Releasing goes
 * through UnloadUnusedAssets, which picks paths directly or by tag, clears the dependencies'
 * entries and then the path's own. Memory that no entry accounts for is freed by a separate sweep,
 * run directly or as a routine on CloaderManager.
 */
namespace Loader;

/// <summary>The cache of everything loaded in the bundle layout. Entries are released by path or by tag.</summary>
public sealed class CResource : Singleton<CResource>
{
    /// <summary>
    /// Case is ignored, so "UI/Ball" and "ui/ball" share an entry.
    /// </summary>
    readonly Dictionary<string, CAssetCache> m_CacheList = new(StringComparer.OrdinalIgnoreCase);

    public IReadOnlyDictionary<string, CAssetCache> CacheList => m_CacheList;

    public CAssetCache? GetAssetCache(string resPath) => m_CacheList.GetValueOrDefault(resPath);

    public bool CheckBundleIsExists(string resPath) => m_CacheList.ContainsKey(resPath);

    public EngineObject? GetAsset(string resPath)
    {
        if (GetAssetCache(resPath) is not { } entry)
            return null;
        if (entry.Asset != null)
            return entry.Asset;
        // An entry filled by loading everything can still serve a single asset: "ui/ball" finds
        // the array element named "ball". This comparison does respect case.
        var name = Path.GetFileNameWithoutExtension(resPath);
        return entry.AllAssets?.FirstOrDefault(asset => asset != null && asset.Name == name);
    }

    /// <summary>Removes an entry that has no asset array, as <see cref="GetAssetBundle"/> removes one without an open bundle.</summary>
    public EngineObject[]? GetAllAsset(string resPath) => GetPart(resPath, entry => entry.AllAssets);

    public Bundle? GetAssetBundle(string resPath) => GetPart(resPath, entry => entry.Ab is { IsOpen: true } open ? open : null);

    /// <summary>
    /// Null creates no entry. The overloads for one part leave the other parts of an existing entry
    /// alone.
    /// </summary>
    public void Add(string resPath, EngineObject[]? assets, ResourceTag tag)
    {
        if (assets != null)
            GetOrAdd(resPath, tag).AllAssets = assets;
    }

    public void Add(string resPath, EngineObject? asset, ResourceTag tag)
    {
        if (asset != null)
            GetOrAdd(resPath, tag).Asset = asset;
    }

    public void Add(string resPath, Bundle? bundle, ResourceTag tag)
    {
        if (bundle != null)
            GetOrAdd(resPath, tag).Ab = bundle;
    }

    public void Add(string resPath, EngineObject[]? assets, Bundle? bundle, ResourceTag tag)
    {
        // Without a bundle the assets are not stored either. With one, both parts are overwritten,
        // even if the assets are null.
        if (bundle == null)
            return;
        var entry = GetOrAdd(resPath, tag);
        entry.Ab = bundle;
        entry.AllAssets = assets;
    }

    public void Clear(string resPath)
    {
        if (!m_CacheList.Remove(resPath, out var entry))
            return;
        // Loaded objects survive the closing, because callers may still use them. Only the entry's
        // single asset is destroyed below; the objects in AllAssets are not.
        entry.Ab?.Close(destroyLoaded: false);
        if (entry.Asset is SceneObject template)
            template.Destroy();
        else
            (entry.Asset as Asset)?.Destroy();
    }

    /// <summary>Releases the path and its bundle's dependencies, shared ones included.</summary>
    public void UnloadUnusedAssets(string? resPath)
    {
        // A path that an asynchronous request still waits for is kept, as are its dependencies.
        if (string.IsNullOrEmpty(resPath) || !CheckBundleIsExists(resPath) || CLoaderHelper.Instance.CheckLoadRequestListIsExists(resPath))
            return;
        foreach (var needed in CloaderManager.NeedsOf(CCommonPath.GetAbName(resPath)))
            Clear(CCommonPath.GetResPathFromAbPath(needed));
        Clear(resPath);
    }

    public void UnloadUnusedAssets(string[]? resPaths)
    {
        foreach (var resPath in resPaths ?? [])
            UnloadUnusedAssets(resPath);
    }

    /// <summary>Does not sweep when no entry has the tag; the form with a list of tags always does.</summary>
    public void UnloadUnusedAssets(ResourceTag tag, bool isUnloadResources, bool isAsync)
    {
        if (m_CacheList.Values.Any(entry => entry.Tag == tag))
            UnloadUnusedAssets([tag], isUnloadResources, isAsync);
    }

    public void UnloadUnusedAssets(List<ResourceTag> tags, bool isUnloadResources, bool isAsync)
    {
        // ToArray takes a copy of the keys, since the loop removes entries. A path that was
        // already cleared as another's dependency is skipped by the existence check.
        UnloadUnusedAssets(m_CacheList.Where(entry => tags.Contains(entry.Value.Tag)).Select(entry => entry.Key).ToArray());
        ReleaseUnusedAssets(isUnloadResources, isAsync);
    }

    /// <summary>Sweeps asynchronously on the loader host; without a host the request is dropped.</summary>
    public void UnloadUnusedAssets(Action? callback)
    {
        if (CloaderManager.Instance != null)
            CloaderManager.Instance.Run(Sweep(callback));
    }

    public void ReleaseUnusedAssets(bool isUnloadResources, bool isAsync)
    {
        if (!isUnloadResources)
            return;
        // The cast selects the callback overload, as a bare null would fit several. The
        // synchronous branch starts the sweep and does not wait for Done.
        if (isAsync)
            UnloadUnusedAssets((Action?)null);
        else
            Assets.Sweep();
    }

    static IEnumerator<Wait> Sweep(Action? callback)
    {
        Log.Info("Start unload unused assets...");
        var sweep = Assets.Sweep();
        while (!sweep.Done)
            yield return Wait.Frame;
        Log.Info("done unload unused assets");
        callback?.Invoke();
    }

    CAssetCache GetOrAdd(string resPath, ResourceTag tag)
    {
        // The tag is used only for a new entry. A later Add with another tag leaves the first in
        // force, and that one decides when the entry is released.
        if (!m_CacheList.TryGetValue(resPath, out var entry))
            m_CacheList.Add(resPath, entry = new(tag));
        return entry;
    }

    T? GetPart<T>(string resPath, Func<CAssetCache, T?> choose) where T : class
    {
        if (GetAssetCache(resPath) is not { } entry)
            return null;
        var part = choose(entry);
        // The whole entry goes, so the caller's reload starts a new one with its own tag.
        if (part == null)
            m_CacheList.Remove(resPath);
        return part;
    }
}
