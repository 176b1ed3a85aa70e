using Courtlark.Game;
using static Courtlark.Client.Tests.Packages;

namespace Courtlark.Client.Tests;

/// <summary>The update screen against the services, with a package that goes wrong once.</summary>
public sealed class BadPatchTests : ClientTest
{
    const string PACKAGE = "1.5.1.0.147.zip";

    static readonly byte[] good = Zip(Text("Android/first.txt", "new"), Text("Android/second.txt", "new"));

    static string Data(string name) => Path.Combine(App.DataFolder, name);

    [Fact]
    public void A_download_with_a_wrong_checksum_is_thrown_away_and_fetched_again()
    {
        Publish(good);
        Write(Data($"update/1510147/{PACKAGE}.tmp"), new byte[20]);
        Launch();
        AwaitTip(TipsMessage.VersionUpdateFaildCheckCRCError);
        Assert.False(File.Exists(Data("Android/first.txt")));
        RetryUntilPatched();
    }

    [Fact]
    public void A_package_that_leaves_its_folder_is_refused_until_the_service_has_a_good_one()
    {
        Publish(Zip(Text("Android/first.txt"), Text("../outside.txt")));
        Launch();
        AwaitTip(TipsMessage.VersionUpdateFaildExtractZipError);
        Assert.False(File.Exists(Data("Android/first.txt")) || File.Exists(Data("../outside.txt")));
        Publish(good);
        RetryUntilPatched();
    }

    [Fact]
    public void A_package_that_was_unpacked_halfway_is_unpacked_again()
    {
        Publish(good);
        var obstacle = Directory.CreateDirectory(Data("Android/second.txt"));
        Prefs.Set(GlobalConst.APP_VERSION_KEY, BuildParamGetter.AppVersion);
        Launch();
        AwaitTip(TipsMessage.VersionUpdateFaildExtractZipError);
        Assert.True(File.Exists(Data("Android/first.txt")));
        obstacle.Delete();
        RetryUntilPatched();
    }

    [Theory]
    [InlineData("this is no script", 0)]
    [InlineData("while true do end", 2)]
    public void Scripts_that_fail_are_set_aside_and_the_game_starts_with_its_own(string script, int hungStarts)
    {
        PutScripts(Text("System_Global.lua.txt", script));
        Write(Data("Android/lua.ab.trial"), new byte[hungStarts]);
        Write(Data("update/1510147/left over.tmp"), new byte[20]);
        Prefs.Set(GlobalConst.APP_VERSION_KEY, BuildParamGetter.AppVersion);
        SignIn();
        StepUntil(() => UILogin.Instance != null);
        Assert.Single(Errors, line => line.Contains("The downloaded scripts have failed"));
        Assert.Equal((false, true, false, false), (File.Exists(Data("Android/lua.ab")), File.Exists(Data("Android/lua.ab.failed")), File.Exists(Data("Android/lua.ab.trial")), Directory.Exists(Data("update"))));
    }

    [Fact]
    public void Good_scripts_outlive_a_killed_launch_and_are_on_trial_until_they_have_run_in_the_hall()
    {
        PutScripts(Directory.GetFiles(Path.Combine(App.PackagedFolder, "Lua")).Select(file => (Path.GetFileName(file), File.ReadAllBytes(file))));
        Prefs.Set(GlobalConst.APP_VERSION_KEY, BuildParamGetter.AppVersion);
        SignIn();
        StepUntil(() => UILogin.Instance != null);
        Restart();
        EnterHall();
        Assert.NotNull(LuaScriptMgr.luaBundle);
        Assert.Equal(2, new FileInfo(Data("Android/lua.ab.trial")).Length);
        StepUntil(() => !File.Exists(Data("Android/lua.ab.trial")));
        AssertNoErrors();
    }

    [Fact]
    public void A_friends_patches_stay_with_him_and_a_difference_is_told()
    {
        Publish(good);
        var turnsBack = false;
        FriendsGame.Joined = new(Services.Settings.Version, () => turnsBack = true);
        try
        {
            Launch();
            AwaitTip(TipsMessage.FriendsVersionDiffers);
            Assert.Contains("1.5.1.147", Scenes.Find("PopupUpdateTip/Window/Message")!.Get<Label>()!.Text);
            var (back, on) = (Scenes.Find("PopupUpdateTip/Window/ButtonCancel")!, Scenes.Find("PopupUpdateTip/Window/ButtonOK")!);
            AutoSignIn.Press(back);
            Assert.True(turnsBack);
            AutoSignIn.Press(on);
            StepUntil(() => Scenes.Active == GlobalConst.SCENE_STARTUP);
            Assert.False(File.Exists(Data("Android/first.txt")));
        }
        finally
        {
            FriendsGame.Joined = null;
        }
    }

    [Fact]
    public void A_version_that_cannot_be_written_down_holds_up_nobody()
    {
        Directory.CreateDirectory(Data("Android/version.txt.new"));
        Prefs.Set(GlobalConst.APP_VERSION_KEY, BuildParamGetter.AppVersion);
        Launch();
        StepUntil(() => Scenes.Active == GlobalConst.SCENE_STARTUP);
        Assert.Contains(Lines, line => line.StartsWith("Warning: The resource version 146 cannot be saved"));
    }

    void Publish(byte[] package) => Write(Path.Combine(ServicesFolder, "patches", PACKAGE), package);

    static void PutScripts(params IEnumerable<(string, byte[])> files)
    {
        File.WriteAllBytes(Data("plain"), Zip(files));
        Directory.CreateDirectory(Data("Android"));
        CryptographyHelper.DES.DESEncrypt(Data("plain"), Data("Android/lua.ab"));
    }

    void AwaitTip(TipsMessage tip)
    {
        StepUntil(() => Scenes.Find("PopupUpdateTip") != null);
        Assert.Equal(tip, VersionUpdateScript.Instance!.messageType);
        Assert.Equal("146", File.ReadAllText(Data("Android/version.txt")));
    }

    void RetryUntilPatched()
    {
        AutoSignIn.Press(Scenes.Find("PopupUpdateTip/Window/ButtonOK")!);
        StepUntil(() => Scenes.Active == GlobalConst.SCENE_STARTUP);
        Assert.Equal(["new", "new", "147"], ((string[])["first", "second", "version"]).Select(name => File.ReadAllText(Data($"Android/{name}.txt"))));
    }
}
