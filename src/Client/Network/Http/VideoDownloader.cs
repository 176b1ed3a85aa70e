namespace Courtlark.Client;

/// <summary>One download of a video, from the video server to the data folder.</summary>
public sealed class VideoDownloader
{
    const int CHUNK = 1 << 16;

    static readonly HttpClient client = new(new SocketsHttpHandler { UseProxy = false });

    /// <summary>0 to 1; it is 1 only once the file is saved.</summary>
    public float CurProgress;

    /// <summary>Null once the video is saved or the download stopped; a failure leaves it set.</summary>
    public Routine? CurCoroutine;

    /// <summary>The fraction downloaded so far; written by the worker thread.</summary>
    volatile float received;

    /// <summary>Null for a path that leaves the data folder or is private.</summary>
    internal static string? FileOf(string savePath) => SafeFiles.InDataFolder(savePath.TrimStart('/'));

    public IEnumerator<Wait> DownloadVideo(string videoName, string savePath)
    {
        var url = $"{BuildParamGetter.videoUrl}/{videoName}.mp4";
        if (FileOf(savePath) is not { } file)
        {
            Log.Error($"下载失败: {savePath} is outside the data folder");
            yield break;
        }
        Log.Info($"savePath:{file} url: {url}");
        using var stop = new CancellationTokenSource();
        var request = Fetch(url, stop.Token);
        try
        {
            do
            {
                CurProgress = received;
                Log.Info($"CurProgress:{CurProgress}");
                yield return Wait.Frame;
            }
            while (!request.IsCompleted);
        }
        finally
        {
            stop.Cancel();
        }
        Save(request, file);
    }

    async Task<byte[]> Fetch(string url, CancellationToken stop)
    {
        using var reply = await client.GetAsync(url, HttpCompletionOption.ResponseHeadersRead, stop).ConfigureAwait(false);
        var body = await reply.EnsureSuccessStatusCode().Content.ReadAsStreamAsync(stop).ConfigureAwait(false);
        using var video = new MemoryStream();
        var chunk = new byte[CHUNK];
        while (await body.ReadAsync(chunk, stop).ConfigureAwait(false) is > 0 and var count)
        {
            video.Write(chunk, 0, count);
            if (reply.Content.Headers.ContentLength is { } length && (float)video.Length / length is < 1 and var part)
                received = part;
        }
        return video.ToArray();
    }

    void Save(Task<byte[]> request, string file)
    {
        try
        {
            var video = request.GetAwaiter().GetResult();
            SafeFiles.Replace(file, stream => stream.Write(video));
        }
        catch (Exception error)
        {
            Log.Error($"下载失败: {error.Message}");
            return;
        }
        Log.Info($"下载完成，保存路径: {file}");
        (CurProgress, CurCoroutine) = (1, null);
    }
}
