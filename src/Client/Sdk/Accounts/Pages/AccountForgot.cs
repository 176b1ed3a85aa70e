namespace HalvexSDK;

/// <summary>The page that sets a new password for whoever can prove the account's phone number.</summary>
public sealed class AccountForgot : NewPasswordForm
{
    TextInput phone = null!, code = null!;
    ResendButton send = null!;

    /// <summary>Has a code sent. The countdown runs whether or not that succeeds.</summary>
    public void OnConfirm()
    {
        if (send.IsCounting || !Passes(LoginUtils.ValidatePhoneNumber(phone.Text)))
            return;
        UIUtils.LoadFloatTip($"已发送至{phone.Text}", isGoodNews: true);
        send.StartCountdown();
        HalvexLogin.RequestVerifyCode(phone.Text, 0);
    }

    public void OnReset()
    {
        if (Passes(LoginUtils.ValidatePasswordRetrieval(phone.Text, code.Text, Password.Text, Confirmation.Text)))
            HalvexLogin.AccountForgot(phone.Text, code.Text, Password.Text, Confirmation.Text);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        HalvexLogin.HalvexVerifyCodeRetEvent += OnHalvexVerifyCodeRetEvent;
        HalvexLogin.HalvexAccountForgotRetEvent += OnHalvexAccountForgotRetEvent;
        (phone, code) = (Field("Phone"), Field("Code"));
        send = Bind("Send", OnConfirm).Need<ResendButton>();
        Bind("Reset", OnReset);
    }

    protected override void OnDestroyed()
    {
        HalvexLogin.HalvexVerifyCodeRetEvent -= OnHalvexVerifyCodeRetEvent;
        HalvexLogin.HalvexAccountForgotRetEvent -= OnHalvexAccountForgotRetEvent;
        base.OnDestroyed();
    }

    void OnHalvexVerifyCodeRetEvent(HalvexVerifyCodeRet ret)
    {
        if (IsAccepted(nameof(OnHalvexVerifyCodeRetEvent), ret))
            HalvexLog.Log("OnHalvexVerifyCodeRetEvent Success !");
    }

    void OnHalvexAccountForgotRetEvent(HalvexBaseRet ret)
    {
        if (!IsAccepted(nameof(OnHalvexAccountForgotRetEvent), ret))
            return;
        GiveWayToSignIn("重置密码成功");
        HalvexLog.Log("OnHalvexAccountForgotRetEvent Success !");
    }
}
