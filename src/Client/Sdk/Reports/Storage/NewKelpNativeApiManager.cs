namespace Courtlark.Client;

/// <summary>Uploads files that help to find faults. Once the instance exists, any thread may use it.</summary>
public sealed class NewKelpNativeApiManager : Singleton<NewKelpNativeApiManager>
{
    readonly NewKelpManager storage = NewKelpManager.Instance;

    public KelpConfigData? Config => storage.Config;

    /// <summary>Blocks until the transfer has ended. False, without a log line, for a file that is not there.</summary>
    public bool UploadFile(string localPath, string remotePath) => storage.UploadFile(localPath, remotePath);
}
