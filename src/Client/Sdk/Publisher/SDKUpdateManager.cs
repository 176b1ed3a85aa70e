/*
 * Stands between the publisher's event hub and the update screen. Init subscribes to the hub, and
 * each event is then passed on with its arguments in the same order to a delegate that the screen
 * may set. An event with no delegate set is dropped.
 */
namespace SDKManager;

/// <summary>Relays the publisher's events about an update of the application to the update screen.</summary>
public sealed class SDKUpdateManager : Singleton<SDKUpdateManager>
{
    public delegate void OnCheckUpdateDelegate(long newApkSize, string newFeature, long patchSize, int status, string updateDownloadUrl, int updateMethod);

    public OnCheckUpdateDelegate? OnCheckUpdateEvent;
    public Action<long, long>? OnDownloadAppProgressEvent;
    public Action<int, int, string>? OnDownloadAppStateEvent;
    public Action<string, long, long>? OnDownloadStoreProgressEvent;
    public Action<string, int, int, string>? OnDownloadStoreStateEvent;

    public bool UseStore { get; set; }

    public void Init()
    {
        // Call once: a second call would subscribe again and deliver each event twice. The lambdas
        // read the delegates when an event arrives, so the screen may set its handlers after Init.
        var hub = Tovik.TovikEvent.Instance;
        hub.CheckUpdateEvent += CheckUpdateEvent;
        hub.DownloadAppProgressEvent += (received, total) => OnDownloadAppProgressEvent?.Invoke(received, total);
        hub.DownloadAppStateEvent += (state, errorCode, errorMsg) => OnDownloadAppStateEvent?.Invoke(state, errorCode, errorMsg);
        hub.DownloadStoreProgressEvent += (url, received, total) => OnDownloadStoreProgressEvent?.Invoke(url, received, total);
        hub.DownloadStoreStateEvent += (url, state, errorCode, errorMsg) => OnDownloadStoreStateEvent?.Invoke(url, state, errorCode, errorMsg);
    }

    public void CheckUpdate() { }
    public void StartUpdate(bool isUseStore) => UseStore = isUseStore;

    void CheckUpdateEvent(long newApkSize, string newFeature, long patchSize, int status, string updateDownloadUrl, int updateMethod)
    {
        // The wait ends even when nobody listens for the answer.
        CommonFunction.StopWait();
        OnCheckUpdateEvent?.Invoke(newApkSize, newFeature, patchSize, status, updateDownloadUrl, updateMethod);
    }
}
