namespace HalvexSDK;

/// <summary>"Welcome back": the player is known, and one press lets him in.</summary>
public sealed class TokenLogin : SignInPage
{
    internal const string TEMPLATE = "HalvexTokenLogin";

    /// <summary>Images for the kind of the stored account.</summary>
    [Setting] public string GuestIcon = "", PhoneIcon = "", AppleIcon = "", AccountIcon = "";

    public void Login() => HalvexLogin.TokenLogin();
    public void VerifyCodeLogin() => GoOnTo(HalvexLogin.OpenVerifyCodeLoginPage);
    public void AccountLogin() => GoOnTo(HalvexLogin.OpenAccountLoginPage);

    protected override void OnCreated()
    {
        base.OnCreated();
        var login = Bind("Login", Login);
        Part<Toggle>("Consent").Changed = agrees => login.Need<Button>().Enabled = agrees;
        Bind("Agreement", ShowUserAgreement);
        Offer("Others/Guest", LoginType.Guest, GuestLogin);
        Offer("Others/Phone", LoginType.PhoneNum, VerifyCodeLogin);
        Offer("Others/Account", LoginType.Account, AccountLogin);
        OfferApple();
    }

    protected override void OnEnabled()
    {
        Part<Label>("Stored/Name").Text = StoredAccount.Name;
        var icon = Part<Sprite>("Stored/Icon");
        icon.Image = StoredAccount.Type switch
        {
            LoginType.PhoneNum => PhoneIcon,
            LoginType.Apple => AppleIcon,
            LoginType.Guest => GuestIcon,
            LoginType.Account => AccountIcon,
            _ => icon.Image,
        };
    }

    protected override void OnLoginRet(HalvexLoginRet ret)
    {
        if (ret.code == 0)
        {
            HalvexLog.Log("OneKeyLogin Success !");
            Close();
            return;
        }
        HalvexLog.Log($"OneKeyLogin Fail ! errCode:{ret.code}  Msg:{ret.msg}");
        VerifyCodeLogin();
    }
}
