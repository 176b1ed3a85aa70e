namespace Courtlark.Client;

/// <summary>Downloads videos for scripts. A download stays registered, saved or failed, until it is stopped.</summary>
public sealed class VideoDownloadManager : MonoSingleton<VideoDownloadManager>
{
    readonly Dictionary<string, VideoDownloader> _downloadVideos = [];

    public override void Init() => Object.SurvivesScenes = true;

    /// <param name="savePath">Below the data folder.</param>
    public VideoDownloader StartDownLoad(string videoName, string savePath)
    {
        if (GetDownloader(videoName) is { } known)
            return known;
        var downloader = new VideoDownloader();
        downloader.CurCoroutine = Run(downloader.DownloadVideo(videoName, savePath));
        return _downloadVideos[videoName] = downloader;
    }

    /// <summary>Also clears the way for another attempt after a failure.</summary>
    public void StopDownLoad(string videoName)
    {
        if (GetDownloader(videoName) is not { CurCoroutine: { } routine } downloader)
            return;
        routine.Stop();
        (downloader.CurCoroutine, downloader.CurProgress) = (null, 0);
        _downloadVideos.Remove(videoName);
    }

    public bool ExistsFile(string fileName)
    {
        Log.Info(fileName);
        return File.Exists(VideoDownloader.FileOf(fileName));
    }

    public VideoDownloader? GetDownloader(string videoName) => _downloadVideos.GetValueOrDefault(videoName);
}
