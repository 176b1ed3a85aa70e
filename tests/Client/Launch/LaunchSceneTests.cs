using Courtlark.Game;

namespace Courtlark.Client.Tests;

public sealed class LaunchSceneTests : ClientTest
{
    [Theory]
    [InlineData("Splash/ChannelSplash.txt", "", "读取闪屏动画配置文件失败！")]
    [InlineData("Splash/ChannelSplash.txt", "logos\tx:1", "请检查配置文件格式是否正确===>ChannelSplash")]
    [InlineData("MovieSamples/CGConfig.txt", "missing.mp4\t0\t1\t1", "播放视频出错")]
    [InlineData("MovieSamples/CGConfig.txt", "short", "请检查配置文件格式是否正确===>CGConfig")]
    public void A_broken_splash_or_movie_does_not_hold_up_the_launch(string file, string text, string logged)
    {
        var patched = new FileInfo(Path.Combine(App.DataFolder, file));
        patched.Directory!.Create();
        File.WriteAllText(patched.FullName, text);
        App.IsForPlayer = true;
        Launch();
        Assert.NotNull(Scenes.First<VersionUpdateScript>());
        Assert.Contains(Lines, line => line.Contains(logged));
    }

    [Fact]
    public void The_film_is_shown_to_a_player_once_and_ends_by_its_skip_button()
    {
        Launch();
        Assert.NotNull(Scenes.First<VersionUpdateScript>());

        Restart();
        App.IsForPlayer = true;
        Launch();
        Assert.Null(Scenes.First<VersionUpdateScript>());
        Press(Key.X);
        Assert.Null(Scenes.First<VersionUpdateScript>());
        Press(Key.Return);
        Assert.NotNull(Scenes.First<VersionUpdateScript>());

        Restart();
        App.IsForPlayer = true;
        Launch();
        Assert.NotNull(Scenes.First<VersionUpdateScript>());
    }

    [Fact]
    public void Without_an_answer_the_update_screen_asks_and_then_tries_again()
    {
        Launch();
        ServerAddressGetter.Address += "/nothing-here";
        StepUntil(() => Scenes.Find("PopupUpdateTip") != null);
        Assert.Equal(TipsMessage.VersionUpdateFaildNetWorkError, VersionUpdateScript.Instance!.messageType);

        ServerAddressGetter.Address = Services.Settings.Url;
        AutoSignIn.Press(Scenes.Find("PopupUpdateTip/Window/ButtonOK")!);
        StepUntil(() => Scenes.Find("Update/Progress") != null);
    }
}
