namespace Loader;

/// <summary>Assets that an update brought; they take the place of those with the same path.</summary>
public sealed class CDynamicLoader : Singleton<CDynamicLoader>
{
    public bool IsDynamicRes(string resPath) => false;
    public T? SyncGetAsset<T>(string resPath) where T : class => null;
    public void OnUpdate() { }
}
