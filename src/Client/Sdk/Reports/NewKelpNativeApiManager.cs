namespace Courtlark.Client;

/// <summary>Sends files in that help to find faults.</summary>
public static class NewKelpNativeApiManager
{
    /// <summary>False: there is no storage to send it to.</summary>
    public static bool UploadFile(string localPath, string remotePath) => false;
}
