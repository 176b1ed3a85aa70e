namespace Courtlark.Client;

/// <summary>A request that the storage library could not make, or that the storage service has refused.</summary>
public sealed class ObjectStorageException(string message, bool isServerError = false) : Exception(message)
{
    public bool IsServerError => isServerError;
}

/// <summary>The native library for cloud object storage. Every request blocks until it has ended, and gives the library's description of the result.</summary>
public sealed class ObjectStorageClient
{
    readonly NativeObject library = NativeSide.Current.IsAvailable
        ? NativeSide.Create("ObjectStorage")
        : throw new ObjectStorageException("Cloud storage is not available on this platform.");

    /// <summary>Time-outs are milliseconds. The transfer is always HTTPS.</summary>
    public void Configure(string? appId, string? region, int connectionTimeout, int readWriteTimeout) =>
        library.Call(nameof(Configure), appId, region, connectionTimeout, readWriteTimeout, true);

    /// <summary>Requests are signed from now on, for as many seconds as the signing key lives.</summary>
    public void SignWith(string? keyId, string? keySecret, int seconds) =>
        library.Call(nameof(SignWith), keyId, keySecret, DateTimeOffset.UtcNow.ToUnixTimeSeconds(), seconds);

    /// <param name="progress">Bytes done, bytes in all.</param>
    /// <returns>The entity tag.</returns>
    public string? PutObject(string bucket, string key, string localFile, Action<long, long> progress) =>
        library.Call<string>(nameof(PutObject), bucket, key, localFile, progress);

    public string? GetObject(string bucket, string key, string localFolder, string fileName, Action<long, long> progress) =>
        library.Call<string>(nameof(GetObject), bucket, key, localFolder, fileName, progress);

    public string? PutBucket(string bucket) => library.Call<string>(nameof(PutBucket), bucket);
}
