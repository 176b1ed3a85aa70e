namespace Courtlark.Client.Tests;

/// <summary>The film, updates, the account service's pages, and the title.</summary>
sealed partial class Clicker
{
    const string UPDATE = "PopupUpdateTip", NUMBER = "13800135678";

    static readonly string[] newAccount = ["Others/Account", "Register", "Account=hooper1", "Password=Layup2Night", "Confirmation=Layup2Night"];

    /// <summary>For an answer.</summary>
    static bool IsWaiting => UIManager.Instance is { IsReconnecting: true } || Scenes.Find("HalvexUserCenter(Clone)/Window/User/Value")?.Get<Label>() is { Text: "" };

    static Dictionary<string, Action<Clicker>> BeforeTheHall() => new()
    {
        ["film"] = player => { App.IsForPlayer = true; player.Launch(); },
        ["update: no answer"] = player => { player.Launch(); ServerAddressGetter.Address += "/nothing-here"; player.See(UPDATE); },
        ["update: the host has left"] = player => { FriendsGame.Farewell = TipsMessage.HostHasGone; player.Launch(); },
        ["update: two versions"] = player => { FriendsGame.Joined = new("another", () => { }); player.Launch(); player.See(UPDATE); },
        ["sign-in"] = player => player.AtSignIn(),
        ["sign-in: notice"] = player => player.AtSignIn("HalvexNoticeTip"),
        ["sign-in: agreement"] = player => player.AtSignIn("Agreement"),
        ["sign-in: phone number"] = player => player.AtSignIn($"Number={NUMBER}"),
        ["sign-in: code"] = player => player.AtSignIn($"Number={NUMBER}", "Confirm", "Code="),
        ["sign-in: refusal"] = player => player.AtSignIn("Others/Account", "Account=nobody", "Password=none", "Login"),
        ["sign-in: nothing filled in"] = player => player.AtSignIn("Others/Account"),
        ["sign-in: new account"] = player => player.AtSignIn(newAccount),
        ["sign-in: name and password"] = player => player.AtSignIn([.. newAccount, "Register", "Password=Layup2Night"]),
        ["sign-in: earlier names"] = player => player.AtSignIn([.. newAccount, "Register", "More"]),
        ["sign-in: forgotten password"] = player =>
            player.AtSignIn("Others/Account", "Forgot", $"Phone={NUMBER}", "Code=ABCD", "Password=Layup2Night", "Confirmation=Layup2Night"),
        ["sign-in: known player"] = player => { player.ReachTitle(); player.Restart(); player.Launch(); player.Until(() => Scenes.First<HalvexSDK.TokenLogin>() != null); },
        ["sign-in: overseas"] = player => player.AtTitle("HalvexOverseasLogin"),
        ["sign-in: real name"] = player => player.AtTitle("HalvexRealNameAuth", "RealName=Ann", "IdCard=123456789012345"),
        ["sign-in: not at this hour"] = player => player.AtTitle("HalvexRealNameLimitLoginTip"),
        ["title"] = player => player.AtTitle(),
        ["title: news"] = player => player.AtTitle("ButtonNotice"),
        ["title: servers"] = player => player.AtTitle("Choose"),
        ["title: account to be deleted"] = player => { player.AtTitle(); UILogin.Instance!.ShowCancellationTips(withdraw: true); },
        ["title: user centre"] = player => player.AtTitle("UserCenter"),
        ["title: deletion"] = player => player.AtTitle("UserCenter", "Delete"),
        ["title: first phone number"] = player => player.AtTitle("UserCenter", "Phone/Button", $"Number={NUMBER}"),
        ["title: another phone number"] = player =>
            player.AtTitle("UserCenter", "Phone/Button", $"Number={NUMBER}", "Confirm", "Code=").TypeCode().Follow("UserCenter", "Phone/Button"),
        ["title: agreements"] = player => player.AtTitle("HalvexUserAgreement"),
        ["title: web page"] = player => player.AtTitle().Browse(),
    };

    Clicker AtSignIn(params string[] steps)
    {
        Launch();
        return Until(() => Scenes.First<HalvexSDK.SignInPage>() != null).Follow(steps);
    }

    Clicker AtTitle(params string[] steps)
    {
        ReachTitle();
        return Follow(steps);
    }

    /// <param name="steps">What is clicked, by the ends of the paths; "field=text" for what is typed; pages of the account service to open.</param>
    Clicker Follow(params string[] steps)
    {
        foreach (var step in steps)
        {
            Step(BETWEEN_CLICKS);
            if (step.StartsWith("Halvex"))
                HalvexSDK.UIUtils.LoadPrefab(step);
            else if (step.Split('=') is [var field, var text])
                AwaitTarget($"/{field}/Input").Need<TextInput>().Text = text;
            else
                Tap(PointOf(AwaitTarget($"/{step}")));
        }
        return Until(() => !IsWaiting);
    }

    SceneObject AwaitTarget(string end)
    {
        SceneObject? target = null;
        StepUntil(() => !IsWaiting && (target = Monkey.Targets().Find(target => Monkey.PathOf(target).EndsWith(end))) != null, end);
        return target!;
    }

    /// <summary>The services log the code that a phone would get.</summary>
    Clicker TypeCode()
    {
        Input.Send(Lines.FindLast(line => line.Contains("The verification code for"))![^4..]);
        Press(Key.Return);
        return Until(() => ZVKSDKManager.Instance.GetMaskPhoneNum() != "");
    }

    void Browse()
    {
        var page = new SceneObject("Page").Add<Code.Tools.WebView>();
        page.Run(page.OpenUrl("https://example.org", null));
    }
}
