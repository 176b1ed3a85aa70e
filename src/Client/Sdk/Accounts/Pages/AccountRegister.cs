namespace HalvexSDK;

/// <summary>The page that makes an account with a name and a password.</summary>
public sealed class AccountRegister : NewPasswordForm
{
    TextInput account = null!;

    protected override bool MasksGame => false;

    public bool IsFormValid() => Validate().IsSuccess;

    public void OnRegister()
    {
        if (Passes(Validate()))
            HalvexLogin.AccountRegister(account.Text, Password.Text, Confirmation.Text);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        HalvexLogin.HalvexAccountRegisterRetEvent += OnHalvexAccountRegisterRetEvent;
        account = Field("Account");
        Bind("Register", OnRegister);
    }

    protected override void OnDestroyed()
    {
        HalvexLogin.HalvexAccountRegisterRetEvent -= OnHalvexAccountRegisterRetEvent;
        base.OnDestroyed();
    }

    ValidateResult Validate() => LoginUtils.RegisterValidateForm(account.Text, Password.Text, Confirmation.Text);

    void OnHalvexAccountRegisterRetEvent(HalvexAccountRegisterRet ret)
    {
        if (!IsAccepted(nameof(OnHalvexAccountRegisterRetEvent), ret))
            return;
        SavedAccounts.PutFirst(ret.data.username);
        GiveWayToSignIn("注册成功");
        SignIn?.FillIn(ret.data.username);
    }
}
