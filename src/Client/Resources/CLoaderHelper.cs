/*
 * Answers the client's requests for assets and routes each by layout: while CCommonPath.IS_DEV is
 * set it reads through Assets, otherwise it hands the work to SyncLoader or AsyncLoader, which use
 * bundles. Only the single-asset synchronous path asks DynamicLoader first. Config, Lua and
 * protocol texts are loaded folder by folder on first demand and then served from two dictionaries
 * until a Clear method empties them. CloaderManager drives OnUpdate each frame and
 * OnApplicationQuit at the end, which keeps the asynchronous queue moving.
 */
namespace Loader;

/// <summary>Picks the source of each asset: a hot-update bundle first, else the shipped content or, in the bundle layout, its own bundle.</summary>
public sealed class CLoaderHelper : Singleton<CLoaderHelper>
{
    public const string ConfigPath = "config";
    public const string LuaPath = "lua";
    public const string ProtoPath = "proto";

    public readonly CSyncLoader SyncLoader = new();
    public readonly CAsyncLoader AsyncLoader = new();
    public readonly CDynamicLoader DynamicLoader = CDynamicLoader.Instance;
    /// <summary>
    /// Keyed by lower-case asset name. An empty dictionary means not loaded yet, so clearing it is
    /// enough to make the next look-up load again.
    /// </summary>
    readonly Dictionary<string, TextAsset> m_ConfigTextAsset = [];
    readonly Dictionary<string, TextAsset> m_LuaAndProtoTextAsset = [];

    public T? LoadAsset<T>(string resPath, ResourceTag tag = ResourceTag.etDefault) where T : EngineObject =>
        DynamicLoader.IsDynamicRes(resPath) ? DynamicLoader.SyncGetAsset<T>(resPath)
        : CCommonPath.IS_DEV ? Assets.Load<T>(resPath)
        : SyncLoader.LoadAsset<T>(resPath, tag);

    /// <summary>
    /// Missing names are logged and left out, so the result can be shorter than objNames and its
    /// indexes need not match. It is null for an empty list or a bundle that cannot be opened, and
    /// an empty array when no name was found. The isCacheAb flag matters only in the bundle layout.
    /// </summary>
    public T[]? LoadAssets<T>(string resPath, string[]? objNames, ResourceTag tag = ResourceTag.etDefault, bool isCacheAb = false) where T : EngineObject
    {
        if (objNames is not { Length: > 0 })
            return null;
        if (!CCommonPath.IS_DEV)
            return SyncLoader.LoadAssets<T>(resPath, objNames, isCacheAb, tag);
        List<T> found = [];
        foreach (var name in objNames)
        {
            // Here each object is an asset of its own: resPath "ui" and name "ball" give
            // "ui/ball". The bundle layout instead looks up all names inside the one bundle at
            // resPath.
            var path = $"{resPath}/{name}";
            if (LoadAsset<T>(path, tag) is { } asset)
                found.Add(asset);
            else
                Log.Write(typeof(T) == typeof(Clip) ? LogKind.Warning : LogKind.Error,
                    $"CLoaderHelper::LoadAssets not found res!!! ab path is {path} type is {typeof(T)}");
        }
        return [.. found];
    }

    /// <summary>
    /// The pattern matches only an array of exactly one element, so null and the empty array both
    /// end as null.
    /// </summary>
    public T? LoadAsset<T>(string resPath, string? objName, ResourceTag tag = ResourceTag.etDefault, bool isCacheAb = false) where T : EngineObject =>
        !string.IsNullOrEmpty(objName) && LoadAssets<T>(resPath, [objName], tag, isCacheAb) is [var asset] ? asset : null;

    public T[]? LoadAllAssets<T>(string resPath, ResourceTag tag = ResourceTag.etDefault) where T : EngineObject =>
        CCommonPath.IS_DEV ? [.. Assets.LoadAll<T>(resPath)] : SyncLoader.LoadAllAssets<T>(resPath, tag);

    /// <summary>Calls back at once unless the bundle layout is in use. Hot-update bundles are not consulted.</summary>
    public bool LoadAsset<T>(string resPath, ResourceTag tag, HandleOnAsyncResLoad callback, object? context) where T : EngineObject
    {
        if (!CCommonPath.IS_DEV)
            return AsyncLoader.LoadAsset<T>(resPath, tag, callback, context);
        callback(context, Assets.Load<T>(resPath));
        return true;
    }

    public bool LoadAllAssets<T>(string resPath, ResourceTag tag, HandleOnAsyncResLoadAll callback, object? context) where T : EngineObject
    {
        if (!CCommonPath.IS_DEV)
            return AsyncLoader.LoadLoadAllAssets<T>(resPath, tag, callback, context);
        callback(context, [.. Assets.LoadAll<T>(resPath)]);
        return true;
    }

    public SceneObject? LoadGameObject(string resPath, ResourceTag tag = ResourceTag.etDefault) => LoadAsset<SceneObject>(resPath, tag);

    public Material? LoadPlayerBodyMaterial(string materialName, ResourceTag tag = ResourceTag.etPlayerBody) =>
        LoadAsset<Material>($"Object/Player/body/Materials/{materialName}", tag);

    public bool CheckLoadRequestListIsExists(string resPath) => AsyncLoader.CheckLoadRequestListIsExists(resPath);

    /// <summary>Loads a saved screenshot from its file.</summary>
    public void LoadTextureByWWW(string path, Component component, Action<Texture>? onFinish) => component.Run(ReadPicture(SafeFiles.Readable(path), onFinish));

    static IEnumerator<Wait> ReadPicture(string? file, Action<Texture>? onFinish)
    {
        // The file is read on a pool thread so that the frame does not wait for the disk. An
        // exception stays in the task and shows up below as an unsuccessful completion, in which
        // case onFinish is not called.
        var reading = Task.Run(() => file != null ? File.ReadAllBytes(file) : []);
        yield return Wait.Until(reading);
        if (onFinish != null && reading.IsCompletedSuccessfully && Texture.Read(reading.Result) is { } texture)
            onFinish(texture);
        else
            Log.Error("加载截图出错！");
    }

    public TextAsset? GetConfigByName(string? name, ResourceTag tag = ResourceTag.etConfigRes)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        // The tag counts only for the call that fills the cache. If the folder yields nothing the
        // count stays 0, and the next call tries again.
        if (m_ConfigTextAsset.Count == 0)
            CacheTextAsset(ConfigPath, m_ConfigTextAsset, tag);
        return Find(m_ConfigTextAsset, name, "CloaderHelper::GetConfigByName Config is null",
            "CloaderHelper::GetConfigByName Config name 【{0}】is not find");
    }

    public TextAsset? GetLuaOrProtoByName(string? name, ResourceTag tag = ResourceTag.etLuaRes)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        if (m_LuaAndProtoTextAsset.Count == 0)
        {
            // Both folders share one dictionary and the first of a name wins, so a Lua text hides
            // a protocol text of the same name.
            CacheTextAsset(LuaPath, m_LuaAndProtoTextAsset, tag);
            CacheTextAsset(ProtoPath, m_LuaAndProtoTextAsset, tag);
        }
        return Find(m_LuaAndProtoTextAsset, name, "CloaderHelper::GetLuaOrProtoByName LuaAndProto is null",
            "CloaderHelper::GetLuaOrProtoByName LuaAndProto path 【{0}】is not find");
    }

    static TextAsset? Find(Dictionary<string, TextAsset> cache, string name, string emptyMessage, string missingMessage)
    {
        // Folders are dropped but an extension is kept: "Table/Hero" looks for "hero", and
        // "Table/Hero.txt" for "hero.txt".
        var key = Path.GetFileName(name.ToLowerInvariant());
        if (cache.TryGetValue(key, out var asset))
            return asset;
        Log.Error(cache.Count == 0 ? emptyMessage : string.Format(missingMessage, key));
        return null;
    }

    /// <summary>Adds all text assets below the path by lower-case name; the first of a name wins.</summary>
    public void CacheTextAsset(string path, Dictionary<string, TextAsset> dictionary, ResourceTag tag)
    {
        foreach (var asset in LoadAllAssets<TextAsset>(path, tag) ?? [])
            dictionary.TryAdd(asset.Name.ToLowerInvariant(), asset);
        // The dictionary now refers to the texts, so the cache entry can go. CResource.Clear
        // closes a bundle without destroying what was loaded from it, and does not touch the
        // entry's asset array.
        CResource.Instance.UnloadUnusedAssets(path);
    }

    public void ClearConfigCache(bool isUseResourceUnloadAssets, bool isAsync)
    {
        // The references must be gone before the sweep, or the texts would still count as used.
        m_ConfigTextAsset.Clear();
        CResource.Instance.ReleaseUnusedAssets(isUseResourceUnloadAssets, isAsync);
    }

    public void ClearLuaAndProtoCache(bool isUseResourceUnloadAssets, bool isAsync)
    {
        m_LuaAndProtoTextAsset.Clear();
        CResource.Instance.ReleaseUnusedAssets(isUseResourceUnloadAssets, isAsync);
    }

    public void OnUpdate()
    {
        if (!CCommonPath.IS_DEV)
            AsyncLoader.OnUpdate();
    }

    public void OnApplicationQuit()
    {
        if (!CCommonPath.IS_DEV)
            AsyncLoader.OnClose();
    }
}
