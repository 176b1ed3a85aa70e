namespace Loader;

public delegate void HandleOnAsyncResLoad(object? context, EngineObject? asset);
public delegate void HandleOnAsyncResLoadAll(object? context, EngineObject[]? assets);

/// <summary>A request for one asset, or for all assets of a bundle. Where the other kind was loading already, this one ends without a callback.</summary>
public sealed class CAsyncLoadRequest
{
    readonly HandleOnAsyncResLoad? Callback;
    readonly HandleOnAsyncResLoadAll? CallbackAll;
    readonly object? Context;

    public CAsyncLoadRequest(HandleOnAsyncResLoad? callback, object? context) => (Callback, Context) = (callback, context);

    public CAsyncLoadRequest(HandleOnAsyncResLoadAll? callbackAll, object? context) => (CallbackAll, Context) = (callbackAll, context);

    public bool IsDone { get; private set; }
    public EngineObject? Asset { get; private set; }
    public EngineObject[]? AssetAll { get; private set; }

    public void OnLoadFinish(EngineObject? asset)
    {
        (IsDone, Asset) = (true, asset);
        Callback?.Invoke(Context, asset);
    }

    public void OnLoadFinish(EngineObject[]? assets)
    {
        (IsDone, AssetAll) = (true, assets);
        CallbackAll?.Invoke(Context, assets);
    }
}
