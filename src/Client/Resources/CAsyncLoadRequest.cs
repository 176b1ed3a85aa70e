namespace Loader;

public delegate void HandleOnAsyncResLoad(object? context, EngineObject? asset);
public delegate void HandleOnAsyncResLoadAll(object? context, EngineObject[]? assets);

/// <summary>One who waits for an asset, or for all assets of a bundle. Whoever joined those who wait for the other kind is not called.</summary>
public sealed class CAsyncLoadRequest
{
    readonly HandleOnAsyncResLoad? Callback;
    readonly HandleOnAsyncResLoadAll? CallbackAll;
    readonly object? Context;

    public CAsyncLoadRequest(HandleOnAsyncResLoad? callback, object? context) => (Callback, Context) = (callback, context);

    public CAsyncLoadRequest(HandleOnAsyncResLoadAll? callbackAll, object? context) => (CallbackAll, Context) = (callbackAll, context);

    public void OnLoadFinish(EngineObject? asset) => Callback?.Invoke(Context, asset);

    public void OnLoadFinish(EngineObject[]? assets) => CallbackAll?.Invoke(Context, assets);
}
