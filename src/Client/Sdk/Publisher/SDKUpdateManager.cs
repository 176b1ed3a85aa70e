namespace SDKManager;

// TODO: relay the publisher's update events.
public sealed class SDKUpdateManager : Singleton<SDKUpdateManager>
{
    public delegate void OnCheckUpdateDelegate(long newApkSize, string newFeature, long patchSize, int status, string updateDownloadUrl, int updateMethod);

    public OnCheckUpdateDelegate? OnCheckUpdateEvent;
    public Action<long, long>? OnDownloadAppProgressEvent;
    public Action<int, int, string>? OnDownloadAppStateEvent;
    public Action<string, long, long>? OnDownloadStoreProgressEvent;
    public Action<string, int, int, string>? OnDownloadStoreStateEvent;

    public bool UseStore { get; set; }

    public void Init() { }
}
