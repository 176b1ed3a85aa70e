namespace Loader;

/// <summary>Loads assets from bundles asynchronously. Requests for a pending path share one read.</summary>
public sealed class CAsyncLoader
{
    const int MAX_CONCURRENT = 10, FALLBACK_CONCURRENT = 3;

    /// <summary><paramref name="Take"/>: the wanted assets of the open bundle, of the type that was asked for first.</summary>
    readonly record struct AsyncLoadResInfo(string ResPath, bool IsLoadAll, ResourceTag Tag, Func<Bundle, EngineObject[]> Take);

    readonly Dictionary<string, List<CAsyncLoadRequest>> m_RequestList = new(StringComparer.OrdinalIgnoreCase);
    readonly Queue<AsyncLoadResInfo> m_LoadQueue = [];
    int m_Working;
    int m_MaxConcurrent = 5;
    uint m_TaskCount, m_FinishCount;

    static CResource Cache => CResource.Instance;

    public bool IsIdle => m_TaskCount == m_FinishCount;

    /// <summary>How many bundles may be read at once.</summary>
    public void SetConcurrent(int limit) => m_MaxConcurrent = limit is >= 1 and <= MAX_CONCURRENT ? limit : FALLBACK_CONCURRENT;

    /// <summary>Calls back at once when the asset is cached. False for an empty path.</summary>
    public bool LoadAsset<T>(string resPath, ResourceTag tag, HandleOnAsyncResLoad callback, object? context) where T : EngineObject
    {
        if (string.IsNullOrEmpty(resPath))
            return false;
        var request = new CAsyncLoadRequest(callback, context);
        if (Cache.GetAsset(resPath) is { } asset)
            request.OnLoadFinish(asset);
        else
            CheckSameRequestList(request, new(resPath, false, tag, bundle => bundle.Load<T>(CCommonPath.GetResName(resPath)) is { } found ? [found] : []));
        return true;
    }

    public bool LoadLoadAllAssets<T>(string resPath, ResourceTag tag, HandleOnAsyncResLoadAll callbackAll, object? context) where T : EngineObject
    {
        if (string.IsNullOrEmpty(resPath))
            return false;
        var request = new CAsyncLoadRequest(callbackAll, context);
        if (Cache.GetAllAsset(resPath) is { } assets)
            request.OnLoadFinish(assets);
        else
            CheckSameRequestList(request, new(resPath, true, tag, bundle => [.. bundle.LoadAll<T>()]));
        return true;
    }

    public bool CheckLoadRequestListIsExists(string resPath) => m_RequestList.ContainsKey(resPath);

    /// <summary>The first request of a path decides what is loaded; later ones join its list.</summary>
    void CheckSameRequestList(CAsyncLoadRequest request, AsyncLoadResInfo info)
    {
        if (m_RequestList.TryGetValue(info.ResPath, out var waiting))
        {
            waiting.Add(request);
            return;
        }
        m_RequestList.Add(info.ResPath, [request]);
        m_LoadQueue.Enqueue(info);
        m_TaskCount++;
    }

    /// <summary>Starts at most one read a frame.</summary>
    public void OnUpdate()
    {
        if (m_Working < m_MaxConcurrent && CloaderManager.Instance is { } host && m_LoadQueue.TryDequeue(out var info))
            host.Run(Load(info));
    }

    /// <summary>Drops all waiting requests. Reads in flight run to their end.</summary>
    public void ClearEmpty()
    {
        m_RequestList.Clear();
        m_LoadQueue.Clear();
    }

    public void OnClose() => ClearEmpty();

    IEnumerator<Wait> Load(AsyncLoadResInfo info)
    {
        m_Working++;
        try
        {
            yield return Wait.Frame;
            var file = CCommonPath.GetAbFullPath(CCommonPath.GetAbName(info.ResPath));
            var reading = Task.Run(() => File.ReadAllBytes(file));
            yield return Wait.Until(reading);
            m_FinishCount++;
            var bundle = reading.IsCompletedSuccessfully ? Bundle.Open(reading.Result) : null;
            if (bundle == null)
                Log.Error($"WWW download:{reading.Exception?.InnerException?.Message ?? "this is no bundle"}  path :  {CCommonPath.GetResFullPathWWW(info.ResPath)}");
            else
                CSyncLoader.OpenNeeded(info.ResPath, info.Tag);
            OnAssetLoaded(info, bundle);
        }
        finally
        {
            m_Working--;
        }
    }

    void OnAssetLoaded(AsyncLoadResInfo info, Bundle? bundle)
    {
        var assets = info.IsLoadAll ? Cache.GetAllAsset(info.ResPath) : Cache.GetAsset(info.ResPath) is { } cached ? [cached] : null;
        if (bundle != null && (assets != null || Cache.GetAssetBundle(info.ResPath) != null))
            bundle.Close(destroyLoaded: true);
        else if (bundle != null)
        {
            assets = info.Take(bundle);
            if (info.IsLoadAll)
                Cache.Add(info.ResPath, assets, info.Tag);
            else
                Cache.Add(info.ResPath, assets.FirstOrDefault(), info.Tag);
        }
        Answer(info, assets);
        if (bundle is { IsOpen: true })
            bundle.Close(destroyLoaded: assets is not { Length: > 0 });
    }

    /// <summary>The list is removed first and each callback is guarded, so that a failing one blocks neither the others nor later requests.</summary>
    void Answer(AsyncLoadResInfo info, EngineObject[]? assets)
    {
        if (!m_RequestList.Remove(info.ResPath, out var waiting))
            return;
        foreach (var request in waiting)
        {
            if (assets is not { Length: > 0 })
                Log.Error($"xxx错误加载失败,地址：{info.ResPath}");
            try
            {
                if (info.IsLoadAll)
                    request.OnLoadFinish(assets);
                else
                    request.OnLoadFinish(assets?.FirstOrDefault());
            }
            catch (Exception error)
            {
                Log.Error($"CAsyncLoader exception msg:{error.Message}\nstack trace:{error.StackTrace}");
            }
        }
    }
}
