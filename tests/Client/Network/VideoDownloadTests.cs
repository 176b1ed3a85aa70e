namespace Courtlark.Client.Tests;

public sealed class VideoDownloadTests : ClientTest
{
    const string FILE = "videos/intro.mp4";

    readonly ScriptedWebServer server = new();
    readonly VideoDownloadManager videos = VideoDownloadManager.Instance;

    public VideoDownloadTests() => BuildParamGetter.videoUrl = server.Url;

    public override void Dispose()
    {
        server.Dispose();
        BuildParamGetter.videoUrl = "";
        base.Dispose();
    }

    [Theory]
    [InlineData("404 Not Found\r\nConnection: close\r\nContent-Length: 0\r\n\r\n")]
    [InlineData("200 OK\r\nContent-Length: 10\r\n\r\n0123")]
    public void A_failed_download_leaves_no_file_and_is_tried_again_only_after_a_stop(string failure)
    {
        _ = server.AnswerOnce(failure);
        var failed = videos.StartDownLoad("intro", FILE);
        StepUntil(() => Lines.Exists(line => line.StartsWith("Error: 下载失败: ", StringComparison.Ordinal)));
        Assert.False(videos.ExistsFile(FILE));
        Assert.Same(failed, videos.StartDownLoad("intro", FILE));

        videos.StopDownLoad("intro");
        _ = server.AnswerOnce("200 OK\r\nConnection: close\r\nContent-Length: 5\r\n\r\nvideo");
        var saved = videos.StartDownLoad("intro", FILE);
        StepUntil(() => saved.CurProgress == 1);
        Assert.Equal("video", File.ReadAllText(Path.Combine(App.DataFolder, FILE)));
        videos.StopDownLoad("intro");
        Assert.Same(saved, videos.GetDownloader("intro"));
    }

    [Fact]
    public void A_path_that_leaves_the_data_folder_is_refused()
    {
        videos.StartDownLoad("intro", "../intro.mp4");
        Assert.Equal("Error: 下载失败: ../intro.mp4 is outside the data folder", Assert.Single(Lines));
    }
}
