namespace Courtlark.Client.Tests;

/// <summary>The topics of the account page.</summary>
sealed partial class Clicker
{
    const string ACCOUNT = "UIAccount(Clone)", NEXT = $"{ACCOUNT}/Next";

    static Dictionary<string, Action<Clicker>> Account() => new()
    {
        ["account"] = player => player.Open($"{HALL}/Doors/Account", ACCOUNT),
        ["account: centre"] = player => player.FillIn("CENTRE"),
        ["account: centre is open"] = player => player.FillIn("CENTRE").Open(NEXT, "HalvexUserCenter(Clone)").Until(() => !IsWaiting),
        ["account: agreements"] = player => player.FillIn("AGREEMENTS"),
        ["account: agreements are open"] = player => player.FillIn("AGREEMENTS").Open(NEXT, "HalvexUserAgreement(Clone)"),
        ["account: no number"] = player => player.FillIn("BIND"),
        ["account: number"] = player => player.FillIn("BIND", "13800001111", "ABCD"),
        ["account: no password"] = player => player.FillIn("SET_PASSWORD"),
        ["account: password"] = player => player.FillIn("SET_PASSWORD", "nightowl", "Lantern123", "Lantern123"),
        ["account: new password"] = player => player.NameAccount().FillIn("SET_PASSWORD", "Lantern123", "Hill45678", "Hill45678"),
        ["account: password has changed"] = player => player.Reach("account: new password").Open(NEXT, NOTICE),
        ["account: no code"] = player => player.FillIn("REDEEM"),
        ["account: code"] = player => player.FillIn("REDEEM", "WELCOME"),
        ["account: wrong code"] = player => player.FillIn("REDEEM", "NOSUCHCODE"),
        ["account: deletion"] = player => player.FillIn("DELETE"),
        ["account: deletion is asked"] = player => player.FillIn("DELETE").Open(NEXT, "HalvexSignOutAgreement(Clone)"),
        ["account: log out"] = player => player.FillIn("LOG_OUT"),
        ["account: log out is asked"] = player => player.FillIn("LOG_OUT").Open(NEXT, QUESTION),
    };

    /// <summary>Opens a topic, and types into its fields.</summary>
    Clicker FillIn(string topic, params string[] texts)
    {
        if (Scenes.Find(ACCOUNT) == null)
            Reach("account");
        Tap($"{ACCOUNT}/Body/Topics/{topic}");
        known = "/Topics/";
        for (var i = 0; i < texts.Length; i++)
            Scenes.Find($"{ACCOUNT}/Body/Details/Field{i + 1}/Input")!.Need<TextInput>().Text = texts[i];
        Step(BETWEEN_CLICKS);
        return this;
    }

    Clicker NameAccount()
    {
        Reach("account: password");
        Tap(NEXT);
        return Until(() => LuaHelper.GetUserAccountName() == "nightowl");
    }
}
