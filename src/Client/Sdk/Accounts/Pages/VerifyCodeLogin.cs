namespace HalvexSDK;

/// <summary>Asks for a phone number and the code that is sent to it: to sign in, or to prove a number for the user centre.</summary>
public sealed class VerifyCodeLogin : SignInPage
{
    const string TEMPLATE = "HalvexVerifyCodeLogin";

    /// <summary>The window's height and title, and the shade behind it, when it holds only the two boxes.</summary>
    [Setting] public int ProofHeight;
    [Setting] public string ProofTitle = "";
    [Setting] public Color ProofShade;

    /// <summary>Takes the number and its code.</summary>
    public Action<string, string>? OnVerifyCode;

    PhoneNumBox phoneNumBox = null!;
    VerifyCodeBox verifyCodeBox = null!;

    public void OnOneKeyLogin() => GoOnTo(() => UIUtils.LoadPrefab(TokenLogin.TEMPLATE));
    public void AccountLogin() => GoOnTo(HalvexLogin.OpenAccountLoginPage);

    /// <param name="mayClose">Only over another sign-in page: the title screen does not open a closed page again.</param>
    internal static void OpenToSignIn(bool mayClose = false)
    {
        var page = UIUtils.LoadPrefab<VerifyCodeLogin>(TEMPLATE);
        page.Part("Close").Active = mayClose;
        page.OnVerifyCode = (number, code) => HalvexLogin.Login(number, code, LoginType.PhoneNum);
    }

    /// <summary>The page offers no way to sign in, and closes when it has handed the number and the code over.</summary>
    internal static void OpenToProve(string title, int useType, Action<string, string> proved)
    {
        var page = UIUtils.LoadPrefab<VerifyCodeLogin>(TEMPLATE);
        page.WithdrawOffers();
        page.Part("Or").Active = page.Part("Agreement").Active = false;
        page.Part("Close").Active = true;
        page.Object.Need<Shape>("Mask").Color = page.ProofShade;
        page.Part<Label>("Title").Text = page.ProofTitle;
        page.Object.Need<Widget>("Window").Height = page.ProofHeight;
        page.phoneNumBox.SetContent(title, showOneKeyLogin: false, useType);
        page.OnVerifyCode = (number, code) => page.GoOnTo(() => proved(number, code));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        HalvexLogin.HalvexVerifyCodeRetEvent += OnHalvexVerifyCodeRetEvent;
        phoneNumBox = Part<PhoneNumBox>("PhoneNumBox");
        verifyCodeBox = Part<VerifyCodeBox>("VerifyCodeBox");
        Bind("Agreement", ShowUserAgreement);
        Offer("Guest", LoginType.Guest, GuestLogin);
        Offer("Others/Account", LoginType.Account, AccountLogin);
        OfferApple();
        OfferStoredAccount(OnOneKeyLogin);
    }

    protected override void OnDestroyed()
    {
        HalvexLogin.HalvexVerifyCodeRetEvent -= OnHalvexVerifyCodeRetEvent;
        base.OnDestroyed();
    }

    protected override void OnLoginRet(HalvexLoginRet ret)
    {
        HalvexLog.Log(ret.code == 0 ? "VerifyCodeLogin Login Success !" : $"VerifyCodeLogin Login Fail ! errCode:{ret.code}  Msg:{ret.msg}");
        if (ret.code == 0)
            Close();
    }

    void OnHalvexVerifyCodeRetEvent(HalvexVerifyCodeRet ret)
    {
        if (ret.code != 0)
        {
            HalvexLog.Log($"OnHalvexVerifyCodeRetEvent Fail  errCode : {ret.code} , msg : {ret.msg}");
            UIUtils.LoadFloatTip(ret.msg);
            return;
        }
        verifyCodeBox.Object.Active = true;
        HalvexLog.Log($"OnHalvexVerifyCodeRetEvent account: {ret.data.account}");
        verifyCodeBox.SetContent(ret.data.account, OnVerifyCode);
        phoneNumBox.Object.Active = false;
        // Not a guest's game: Enter is for the code from now on, also after a message has been closed.
        Object.Need<FocusFrame>("Window").First = verifyCodeBox.Field.Object;
        TypeAnew(verifyCodeBox.Field);
    }
}
