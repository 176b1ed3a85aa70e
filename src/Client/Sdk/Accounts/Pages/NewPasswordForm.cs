namespace HalvexSDK;

/// <summary>A form that takes a new password twice. When the service has accepted it, the form gives way to the sign-in page beside it.</summary>
public abstract class NewPasswordForm : SdkPage
{
    [Setting] public AccountLogin? SignIn;

    protected TextInput Password { get; private set; } = null!;
    protected TextInput Confirmation { get; private set; } = null!;

    /// <summary>Empties the form; the page stays.</summary>
    public void OnClose()
    {
        foreach (var input in Object.AllBelow<TextInput>())
            input.Text = "";
    }

    public void AccountLogin() => GoOnTo(HalvexLogin.OpenAccountLoginPage);

    protected override void OnCreated()
    {
        base.OnCreated();
        (Password, Confirmation) = (Field("Password"), Field("Confirmation"));
        Bind("Close", AccountLogin);
    }

    protected override void OnStarted() => TypeAnew(Object.AllBelow<TextInput>()[0]);

    /// <summary>Tells the player what is wrong, if anything.</summary>
    protected static bool Passes(ValidateResult result)
    {
        if (!result.IsSuccess)
            UIUtils.LoadFloatTip(result.ErrorMsg);
        return result.IsSuccess;
    }

    /// <summary>Logs a refusal and shows it to the player.</summary>
    protected static bool IsAccepted(string handler, HalvexBaseRet ret)
    {
        if (ret.code == 0)
            return true;
        HalvexLog.Log($"{handler} Fail ! errCode:{ret.code}  Msg:{ret.msg}");
        UIUtils.LoadFloatTip(ret.msg);
        return false;
    }

    protected void GiveWayToSignIn(string tip)
    {
        UIUtils.LoadFloatTip(tip, isGoodNews: true);
        OnClose();
        Object.Active = false;
        SignIn?.Object.Active = true;
        SignIn?.LoadAccounts();
    }
}
