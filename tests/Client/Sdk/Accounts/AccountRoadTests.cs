using Courtlark.Game;
using HalvexSDK;

namespace Courtlark.Client.Tests;

/// <summary>The account's pages against the services that come with the game.</summary>
public sealed class AccountRoadTests : AccountPagesTest
{
    const string NAME = "hooper1", PASSWORD = "Layup2Night", NUMBER = "13800135678";

    public AccountRoadTests() => Begin();

    static string SignedIn => LoginManager.Instance.open_id;

    [Fact]
    public void A_guest_signs_in_with_one_click_and_comes_back_with_one_key()
    {
        Click("Guest");
        var guest = AwaitSignIn();
        var token = StoredAccount.Token;
        Assert.DoesNotContain(Lines, line => line.Contains(token) || line.StartsWith("Error") || line.StartsWith("Exception"));
        Assert.DoesNotContain(token, File.ReadAllText(Path.Combine(App.DataFolder, "prefs.json")));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(App.DataFolder, "protected", "AccountToken")));

        ComeBack(nameof(TokenLogin));
        Assert.Equal(StoredAccount.Name, TextOf("Stored/Name"));
        Press(Key.Return);
        Assert.Equal(guest, AwaitSignIn());
    }

    [Fact]
    public void A_stale_token_is_forgotten_and_leads_to_one_code_page()
    {
        Click("Guest");
        AwaitSignIn();
        ProtectedPrefs.Set(HalvexCacheKey.AccountToken, "stale");
        ComeBack(nameof(TokenLogin));
        Click("Login");
        StepUntil(() => Lines.Count(line => line.EndsWith("OpenLoginPage!")) == 3);
        Assert.Equal(["Please sign in again."], Messages);
        Assert.Equal([nameof(VerifyCodeLogin)], Pages);
        Assert.Equal(("", ""), (StoredAccount.Token, StoredAccount.Uid));
    }

    [Fact]
    public void Somebody_registers_mistypes_changes_his_password_and_deletes_his_account()
    {
        var account = Register();
        ZVKSDKManager.Instance.RequestUpdatePasswordParam(PASSWORD, "Dunk4Ever", "Dunk4Ever", "");
        StepUntil(() => Toasts.Contains("重置密码成功"));

        ComeBack(nameof(VerifyCodeLogin));
        Click("Others/Account");
        SignInByPassword(PASSWORD);
        StepUntil(() => Messages.Count == 1);
        Click("ButtonOK");
        Assert.Equal("", Part("Password/Input").Need<TextInput>().Text);
        SignInByPassword("Dunk4Ever");
        Assert.Equal(account, AwaitSignIn());

        var isDeleted = false;
        ZVKSDKManager.Instance.OnUserSignOut(() => isDeleted = true);
        Assert.Equal("Deleting an account", TextOf("Title"));
        Click("Delete");
        StepUntil(() => isDeleted);
        ComeBack(nameof(TokenLogin));
        Click("Login");
        AwaitSignIn();
        Assert.Equal(["7日内重新登录游戏，账号注销流程已取消"], Messages);
        Assert.DoesNotContain(Lines, line => line.Contains(PASSWORD) || line.Contains("Dunk4Ever"));
    }

    [Fact]
    public void A_bound_number_recovers_the_password_and_can_be_replaced()
    {
        var account = Register();
        OpenUserCenter("没有绑定手机");
        Click("Phone/Button");
        Prove(NUMBER);
        StepUntil(() => ZVKSDKManager.Instance.GetMaskPhoneNum() == "138****5678");

        HalvexLogin.OpenAccountLoginPage();
        Click("Forgot");
        Fill("Phone", NUMBER);
        Fill("Code", AwaitCode(() => Click("Send")));
        Fill("Password", "Dunk4Ever");
        Fill("Confirmation", "Dunk4Ever");
        Click("Reset");
        AwaitPage(nameof(AccountLogin));
        LoginManager.Instance.open_id = "";
        SignInByPassword("Dunk4Ever");
        Assert.Equal(account, AwaitSignIn());

        OpenUserCenter("手机号码(+86)");
        Click("Phone/Button");
        Click("ButtonOK");
        Assert.Equal("请输入尾号为5678的手机号码", TextOf("PhoneNumBox/Number/Name"));
        Prove(NUMBER);
        Prove("13900130000");
        StepUntil(() => !StoredAccount.HasToken);

        ComeBack(nameof(VerifyCodeLogin));
        Prove("13900130000");
        Assert.Equal(account, AwaitSignIn());
    }

    [Fact]
    public void A_wrong_code_leaves_the_page_open_for_the_next_one()
    {
        Fill("PhoneNumBox/Number", NUMBER);
        var code = AwaitCode(() => Click("PhoneNumBox/Confirm"));
        StepUntil(() => Part("VerifyCodeBox").Active);
        Fill("VerifyCodeBox/Code", code == "1234" ? "4321" : "1234");
        Press(Key.Return);
        StepUntil(() => Messages.Count == 1);
        Click("ButtonOK");
        Fill("VerifyCodeBox/Code", code);
        Press(Key.Return);
        AwaitSignIn();
    }

    void Begin(string page = nameof(VerifyCodeLogin))
    {
        GameSession.Configure(Services.Settings);
        StartSdk();
        LoginManager.Instance.AutoLogin();
        AwaitPage(page);
    }

    void ComeBack(string page)
    {
        Restart();
        Begin(page);
    }

    string AwaitSignIn()
    {
        StepUntil(() => SignedIn != "");
        Assert.Empty(Pages);
        return SignedIn;
    }

    string Register()
    {
        Click("Others/Account");
        Click("Register");
        Fill("Account", NAME);
        Fill("Password", PASSWORD);
        Fill("Confirmation", PASSWORD);
        Click("Register");
        AwaitPage(nameof(AccountLogin));
        // The name is there already.
        Input.Send(PASSWORD);
        Press(Key.Return);
        return AwaitSignIn();
    }

    /// <summary>The name comes from the list of remembered ones.</summary>
    static void SignInByPassword(string password)
    {
        Click("Account/More");
        Click("Dropdown/Content/Item(Clone)");
        Fill("Password", password);
        Click("Login");
    }

    void OpenUserCenter(string phoneTip)
    {
        ZVKSDKManager.Instance.OpenUserCenterPage();
        StepUntil(() => TextOf("Phone/Name") == phoneTip);
        Assert.Equal(NAME, TextOf("User/Value"));
    }

    void Prove(string number)
    {
        Fill("PhoneNumBox/Number", number);
        var code = AwaitCode(() => Click("PhoneNumBox/Confirm"));
        StepUntil(() => Part("VerifyCodeBox").Active);
        Fill("VerifyCodeBox/Code", code);
        Press(Key.Return);
    }

    /// <summary>Waits for the code, which the services write to their host's console.</summary>
    string AwaitCode(Action ask)
    {
        var before = Codes().Count;
        ask();
        StepUntil(() => Codes().Count > before);
        return Codes()[^1][^4..];

        List<string> Codes() => Lines.FindAll(line => line.Contains("The verification code for"));
    }
}
