namespace Courtlark.Client;

/// <summary>The operator's cloud storage. Make the instance on the main thread; its operations block, so they belong on a worker.</summary>
public sealed class NewKelpManager : Singleton<NewKelpManager>
{
    /// <summary>Milliseconds.</summary>
    const int ConnectionTimeout = 45000, RWTimeout = 45000;

    /// <summary>Seconds that a signature holds.</summary>
    const int Duration = 600;

    /// <summary>Null in a deployment without storage.</summary>
    public KelpConfigData? Config { get; init; } = GameSystem.Instance.KelpConfig.GetData(GameSystem.Instance.CommonConfig.GetUInt("gKelpConfigID"));

    public bool UploadFile(string localPath, string remotePath) => File.Exists(localPath) && Request((client, account) =>
    {
        var bucket = $"{account.BucketName?.ToLowerInvariant()}-{account.AppID}";
        return $"{client.PutObject(bucket, remotePath, localPath, (done, total) => Log.Info($"{Percent(done, total)}%"))} , {remotePath}";
    });

    public void DownloadFile(string key, string localFolder, string fileName) => Request((client, account) =>
        client.GetObject($"{account.BucketName}-{account.AppID}", key, localFolder, fileName, (done, total) => Log.Info($"Progress : {Percent(done, total)}%")));

    public void CreateBucket(string name) => Request((client, account) => client.PutBucket($"{name}-{account.AppID}"));

    /// <summary>Runs one request on a new client, and logs its result or its error.</summary>
    bool Request(Func<ObjectStorageClient, KelpConfigData, string?> send)
    {
        if (Config is not { } account)
        {
            Log.Warning("Cloud storage: the table KelpData has no row for gKelpConfigID");
            return false;
        }
        try
        {
            var client = new ObjectStorageClient();
            client.Configure(account.AppID, account.Region, ConnectionTimeout, RWTimeout);
            client.SignWith(account.SecrectID, account.SecrectKey, Duration);
            Log.Info($"{send(client, account)}");
            return true;
        }
        catch (ObjectStorageException error)
        {
            if (error.IsServerError)
                Log.Error(error.Message);
            else
                Log.Exception(error);
            return false;
        }
    }

    static double Percent(long done, long total) => done * 100.0 / total;
}
