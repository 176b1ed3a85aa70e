namespace Loader;

public delegate void LoadAssetCallback(object? context, EngineObject? asset);
public delegate void LoadAllAssetsCallback(object? context, EngineObject[]? assets);

/// <summary>Takes assets out of bundles over several frames.</summary>
public sealed class CAsyncLoader
{
    public bool CheckLoadRequestListIsExists(string resPath) => false;
    public bool LoadAsset<T>(string resPath, ResourceTag tag, LoadAssetCallback callback, object? context) where T : EngineObject => false;
    public bool LoadAllAssets<T>(string resPath, ResourceTag tag, LoadAllAssetsCallback callback, object? context) where T : EngineObject => false;
    public void OnUpdate() { }
    public void Clear() { }
}
