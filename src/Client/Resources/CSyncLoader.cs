/*
 * Turns a resource path into assets by way of its bundle: look in CResource, else open the bundle
 * and its dependencies, load, cache the result and close the bundle again. The held flag carries
 * ownership through these steps: a bundle that the cache holds stays open, and one opened here is
 * closed by the method that asked for it unless it is cached. Dependencies go into the cache open
 * and stay there until CResource clears them.
 */
namespace Loader;

/// <summary>Loads assets from bundles synchronously, after opening their dependencies.</summary>
public sealed class CSyncLoader
{
    static CResource Cache => CResource.Instance;

    /// <summary><paramref name="held"/>: the cache holds it open, so the caller must not close it.</summary>
    public Bundle? LoadBundle(string resPath, out bool held, ResourceTag tag)
    {
        var bundle = Cache.GetAssetBundle(resPath);
        held = bundle != null;
        // A newly opened bundle is not cached here, so the caller has to close it or add it.
        bundle ??= Bundle.Open(CCommonPath.GetResFullPath(resPath));
        if (bundle != null)
            OpenNeeded(resPath, tag);
        return bundle;
    }

    /// <summary>Caches the bundle's dependencies, open and with all their assets loaded.</summary>
    internal static void OpenNeeded(string resPath, ResourceTag tag)
    {
        foreach (var needed in CloaderManager.NeedsOf(CCommonPath.GetAbName(resPath)))
        {
            var path = CCommonPath.GetResPathFromAbPath(needed);
            // The cache is checked before opening, so a dependency shared by several bundles is
            // opened once. One that cannot be opened is passed over without a message.
            if (path.Length > 0 && !Cache.CheckBundleIsExists(path) && Bundle.Open(CCommonPath.GetAbFullPath(needed)) is { } other)
                Cache.Add(path, [.. other.LoadAll<EngineObject>()], other, tag);
        }
    }

    public T? LoadAsset<T>(string resPath, ResourceTag tag) where T : EngineObject
    {
        if (Cache.GetAsset(resPath) is { } cached)
            return (T)cached;
        if (LoadBundle(resPath, out var held, tag) is not { } bundle)
            return NotFound<T>(nameof(LoadAssets), resPath);
        var name = CCommonPath.GetResName(resPath);
        // If the name exists but not as T, the second attempt takes it as whatever type it has.
        var asset = bundle.Load<T>(name) ?? bundle.Load<EngineObject>(name);
        Cache.Add(resPath, asset, tag);
        // An asset that was found must outlive its bundle, so destroyLoaded is true only when
        // nothing was found. The next call for this path is answered by the cached asset.
        if (!held)
            bundle.Close(destroyLoaded: asset == null);
        return (T?)asset;
    }

    public T[]? LoadAllAssets<T>(string resPath, ResourceTag tag) where T : EngineObject
    {
        if (Cache.GetAllAsset(resPath) is { } cached)
            return [.. cached.OfType<T>()];
        if (LoadBundle(resPath, out var held, tag) is not { } bundle)
        {
            NotFound<T>(nameof(LoadAllAssets), resPath);
            return null;
        }
        var assets = bundle.LoadAll<T>().ToArray();
        // ConvertAll makes a second array, so a caller can change the returned one without
        // touching the cache.
        Cache.Add(resPath, Array.ConvertAll(assets, asset => (EngineObject)asset), tag);
        if (!held)
            bundle.Close(destroyLoaded: assets.Length == 0);
        return assets;
    }

    public T[]? LoadAssets<T>(string resPath, string[]? objNames, bool isCacheAb, ResourceTag tag) where T : EngineObject
    {
        if (objNames is not { Length: > 0 })
            return null;
        // Stays true when the cache supplies the bundle, because LoadBundle is then not called and
        // assigns nothing. In that case the dependencies are not checked again either.
        var held = true;
        if ((Cache.GetAssetBundle(resPath) ?? LoadBundle(resPath, out held, tag)) is not { } bundle)
        {
            NotFound<T>(nameof(LoadAssets), resPath);
            return null;
        }
        List<T> found = [];
        foreach (var name in objNames)
        {
            if (bundle.Load<T>(name) is { } asset)
                found.Add(asset);
            else
                Log.Error($"CSyncLoader::LoadAssets not found res!!! ab path is {resPath}  resName is {name} type is {typeof(T)}");
        }
        // Caching keeps the bundle open for later calls. Otherwise a bundle opened here is closed:
        // with two of three names found, those two assets stay alive; with none found, everything
        // loaded is destroyed.
        if (isCacheAb)
            Cache.Add(resPath, bundle, tag);
        else if (!held)
            bundle.Close(destroyLoaded: found.Count == 0);
        return [.. found];
    }

    public T? LoadAsset<T>(string resPath, string objName, bool isCacheAb, ResourceTag tag) where T : EngineObject
    {
        if (string.IsNullOrEmpty(objName))
            return null;
        if (LoadAssets<T>(resPath, [objName], isCacheAb, tag) is [var asset])
            return asset;
        Log.Error($"CSyncLoader::LoadAsset not found res!!! ab path is {resPath}  resName is {objName} type is {typeof(T)}");
        return null;
    }

    /// <summary>
    /// Returns null so that a caller can log and leave in one expression. Callers that return
    /// arrays ignore the value.
    /// </summary>
    static T? NotFound<T>(string operation, string resPath) where T : EngineObject
    {
        Log.Error($"CSyncLoader::{operation} not found ab!!! ab path is {resPath} type is {typeof(T)}");
        return null;
    }
}
