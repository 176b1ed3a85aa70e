using System.Text.RegularExpressions;

namespace HalvexSDK;

/// <summary>Takes the player's real name and identity-card number, where the service demands them.</summary>
public sealed partial class RealNameAuth : SdkPage
{
    TextInput realName = null!, idCard = null!;

    [GeneratedRegex(@"^(?:[0-9]{15}|[0-9]{17}[0-9Xx])\z")]
    private static partial Regex IdCardPattern { get; }

    public void Commit()
    {
        var config = HalvexSDKHelper.Config;
        if (realName.Text != "" && IdCardPattern.IsMatch(idCard.Text) && HalvexLogin.LoginRet is { } login)
            HalvexRealNameAuth.RealNameAuth(login.data.uid, config.RealNameAppId, realName.Text, idCard.Text, config.RealNameSecret);
    }

    public void OnClose() => Close();

    protected override void OnCreated()
    {
        base.OnCreated();
        HalvexRealNameAuth.HalvexRealNameAuthRetEvent += OnRealNameAuthRet;
        realName = CheckedField("RealName", name => name == "" ? "请输入真实姓名" : "");
        idCard = CheckedField("IdCard", number => number == "" ? "请输入身份证号码" : IdCardPattern.IsMatch(number) ? "" : "身份证号码无效");
        Bind("Commit", Commit);
        Bind("Close", OnClose);
    }

    protected override void OnDestroyed()
    {
        HalvexRealNameAuth.HalvexRealNameAuthRetEvent -= OnRealNameAuthRet;
        base.OnDestroyed();
    }

    TextInput CheckedField(string name, Func<string, string> complaint)
    {
        var (input, error) = (Field(name), Part<Label>($"{name}/Error"));
        error.Text = "";
        input.Done = text => error.Text = complaint(text);
        return input;
    }

    void OnRealNameAuthRet(HalvexRealNameAuthRet ret)
    {
        if (ret.code == 0)
            Close();
        UIUtils.LoadFloatTip(ret.msg, isGoodNews: ret.code == 0);
    }
}
