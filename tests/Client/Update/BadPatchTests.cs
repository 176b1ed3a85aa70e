using Courtlark.Game;
using Courtlark.Services;
using static Courtlark.Client.Tests.Packages;

namespace Courtlark.Client.Tests;

/// <summary>The update screen against the services, with a package that goes wrong once.</summary>
public sealed class BadPatchTests : ClientTest
{
    const string PACKAGE = "1.5.1.0.147.zip";

    static readonly byte[] good = Zip(Text("Android/first.txt", "new"), Text("Android/second.txt", "new"));

    static IEnumerable<(string, byte[])> ShippedScripts =>
        Directory.GetFiles(Path.Combine(App.PackagedFolder, "Lua")).Select(file => (Path.GetFileName(file), File.ReadAllBytes(file)));

    bool welcomesNewcomers;

    protected override ServiceOptions Configure(ServiceOptions options) => options with { SkipsTutorial = !welcomesNewcomers };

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
        welcomesNewcomers = true;
        PutScripts(ShippedScripts);
        Prefs.Set(GlobalConst.APP_VERSION_KEY, BuildParamGetter.AppVersion);
        ReachTitle();
        UILogin.Instance!.ReturnCheckVersion(null);
        StepUntil(() => Scenes.Active == GlobalConst.SCENE_CHECKVERSION);
        AutoSignIn.Begin();
        StepUntil(() => Scenes.Find("NewComerGuide1(Clone)") != null);
        Step(frames: 10, seconds: 1);
        Restart();
        SignIn();
        foreach (var button in (string[])["NewComerGuide1(Clone)/Skip", "PopupMessage1/Window/OK"])
        {
            StepUntil(() => Scenes.Find(button) != null);
            Step();
            AutoSignIn.Press(Scenes.Find(button)!);
        }
        AwaitHall();
        Assert.NotNull(LuaScriptMgr.luaBundle);
        Assert.Equal(2, new FileInfo(Data("Android/lua.ab.trial")).Length);
        StepUntil(() => !File.Exists(Data("Android/lua.ab.trial")));
        AssertNoErrors();
    }

    [Fact]
    public void A_start_whose_hall_failed_counts_although_the_player_ended_it()
    {
        PutScripts(ShippedScripts.Where(file => file.Item1 != "Custom_UIHall.lua.txt").Append(Text("Custom_UIHall.lua.txt", "error 'the hall is broken'")));
        Prefs.Set(GlobalConst.APP_VERSION_KEY, BuildParamGetter.AppVersion);
        SignIn();
        StepUntil(() => Scenes.First<HallWatch>()!.Failure != null);
        Step(frames: 10, seconds: 1);
        App.Quit();
        App.Run();
        Assert.Equal(1, new FileInfo(Data("Android/lua.ab.trial")).Length);
    }

    [Fact]
    public void Scripts_of_a_new_patch_dont_answer_for_those_that_hung_before()
    {
        PutScripts(ShippedScripts);
        Publish(Zip(("Android/lua.ab", File.ReadAllBytes(Data("Android/lua.ab")))));
        PutScripts(Text("System_Global.lua.txt", "while true do end"));
        Write(Data("Android/lua.ab.trial"), new byte[2]);
        Prefs.Set(GlobalConst.APP_VERSION_KEY, BuildParamGetter.AppVersion);
        Launch();
        StepUntil(() => Scenes.Active == GlobalConst.SCENE_STARTUP);
        Assert.NotNull(LuaScriptMgr.luaBundle);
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
    public void A_friend_whose_matches_go_differently_is_told_apart_by_his_revision()
    {
        FriendsGame.Joined = new(Services.Settings.Version.Replace(Sources.Revision, "other"), () => { });
        try
        {
            Launch();
            AwaitTip(TipsMessage.FriendsVersionDiffers);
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
