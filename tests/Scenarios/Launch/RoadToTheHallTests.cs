using Courtlark.Game;
using static Courtlark.Client.Tests.Packages;

namespace Courtlark.Client.Tests;

public sealed class RoadToTheHallTests : ClientTest
{
    const string GUEST_PAGE = "HalvexVerifyCodeLogin(Clone)/Window";

    [Fact]
    public void A_guest_reaches_the_hall_and_comes_back_by_his_token()
    {
        SignIn();
        StepUntil(() => Scenes.First<UILoading>() != null);
        AwaitHall();
        var guest = MainPlayer.Instance.AccountID;
        Assert.Equal(3, MainPlayer.Instance.RoleList.Count);
        Assert.DoesNotContain(Lines, line => line.StartsWith("Error") || line.StartsWith("Exception"));

        Restart();
        Launch();
        Await("HalvexTokenLogin(Clone)");
        AutoSignIn.Begin();
        AwaitHall();
        Assert.Equal(guest, MainPlayer.Instance.AccountID);
    }

    [Fact]
    public void After_logging_out_in_the_hall_somebody_else_registers_and_plays()
    {
        EnterHall();
        var guest = MainPlayer.Instance.AccountID;
        ZVKSDKManager.Instance.OpenUserCenterPage();
        Press("HalvexUserCenter(Clone)/Window/LogOut");

        Press($"{GUEST_PAGE}/Others/Account");
        Press("HalvexAccountLogin(Clone)/Window/Register");
        Fill("HalvexAccoutRegister(Clone)/Form", "owl123", "Secret123", "Secret123");
        Press("HalvexAccoutRegister(Clone)/Form/Window/Register");
        Fill("HalvexAccoutRegister(Clone)/SignIn", "owl123", "Secret123");
        Press("HalvexAccoutRegister(Clone)/SignIn/Window/Login");
        StepUntil(() => AutoSignIn.CanStart);
        Press("UILogin(Clone)/Middle/ButtonOK");
        AwaitHall();
        Assert.NotEqual(guest, MainPlayer.Instance.AccountID);
        Assert.Equal("owl123", MainPlayer.Instance.Name);
    }

    [Fact]
    public void A_patch_is_resumed_where_it_was_cut_and_changes_a_text_in_the_hall()
    {
        var patch = Zip(("Android/config.ab", TablesWith("STR_HALL_PLAY", "PATCHED")));
        Write(Path.Combine(ServicesFolder, "patches", "1.5.1.0.147.zip"), patch);
        Write(Path.Combine(App.DataFolder, "update", "1510147", "1.5.1.0.147.zip.tmp"), patch[..3000]);

        EnterHall();
        Assert.Contains($"Log: from:3000   total size:{patch.Length}", Lines);
        Assert.Equal("PATCHED", Await("UIHall(Clone)/Play/Text").Need<Label>().Text);
        Assert.Equal("147", File.ReadAllText(Path.Combine(App.DataFolder, "Android", "version.txt")));
        Assert.False(Directory.Exists(Path.Combine(App.DataFolder, "update")));
    }

    [Fact]
    public void A_refused_resource_version_starts_the_client_again_from_the_version_check()
    {
        Launch();
        AutoSignIn.Begin(start: false);
        StepUntil(() => AutoSignIn.CanStart);
        UILogin.Instance!.ReturnCheckVersion(null);
        StepUntil(() => Scenes.Active == GlobalConst.SCENE_CHECKVERSION);
        AutoSignIn.Begin();
        AwaitHall();
        Assert.DoesNotContain(Lines, line => line.StartsWith("Exception"));
    }

    [Fact]
    public void A_hall_that_cannot_be_built_shows_its_first_error()
    {
        SignIn();
        StepUntil(() => Scenes.First<UILoading>() != null);
        LuaScriptMgr.Instance!.DoString("function TopPanelManager.ShowPanel() error('the hall is broken') end");
        StepUntil(() => Scenes.First<HallWatch>()!.Failure != null);
        Assert.Contains("the hall is broken", Scenes.First<HallWatch>()!.Failure);
    }

    /// <summary>The encrypted bundle of all shipped tables, with another text under one name.</summary>
    static byte[] TablesWith(string name, string text)
    {
        var tables = Directory.GetFiles(Path.Combine(App.PackagedFolder, "Config"), "*", SearchOption.AllDirectories).Select(file => Path.GetFileName(file) switch
        {
            "ConstString.txt" and var table => Text(table, File.ReadAllText(file).Replace($"\n{name}\t", $"\n{name}\t{text}\r\nOLD_{name}\t")),
            var table => (table, File.ReadAllBytes(file)),
        });
        var bundle = Path.Combine(App.DataFolder, "bundle");
        File.WriteAllBytes(bundle, Zip(tables));
        CryptographyHelper.DES.DESEncrypt(bundle, bundle);
        return File.ReadAllBytes(bundle);
    }

    static void Write(string file, byte[] bytes) => SafeFiles.Replace(file, stream => stream.Write(bytes));

    SceneObject Await(string path)
    {
        StepUntil(() => Scenes.Find(path) != null);
        Step();
        return Scenes.Find(path)!;
    }

    void Press(string button) => AutoSignIn.Press(Await(button));

    void Fill(string form, params string[] texts)
    {
        foreach (var (field, text) in Await(form).AllBelow<TextInput>().Zip(texts))
            field.Text = text;
    }
}
