namespace HalvexSDK;

/// <summary>The second half of the code page: takes the code, and acts on it as soon as its editing ends.</summary>
public sealed class VerifyCodeBox : Component
{
    public const int VerifyCodeLength = 4;

    TextInput input = null!;
    Label error = null!;
    ResendButton resend = null!;
    string _phoneNum = "";
    Action<string, string>? action;

    public void SetContent(string number, Action<string, string>? onVerifyCode)
    {
        error.Text = "";
        _phoneNum = number;
        Object.Need<Label>("Code/Name").Text = $"已发送至 {number}";
        Clear();
        resend.StartCountdown();
        action = onVerifyCode;
    }

    /// <summary>The next code is not to be added to the last one.</summary>
    public void Clear() => input.Text = "";

    /// <summary>Has the code sent again.</summary>
    public void OnConfirm()
    {
        if (resend.IsCounting)
            return;
        HalvexLogin.RequestVerifyCode(_phoneNum, 0);
        resend.StartCountdown();
    }

    protected override void OnCreated()
    {
        input = Object.Need<TextInput>("Code/Input");
        error = Object.Need<Label>("Code/Error");
        resend = Object.Need<ResendButton>("Confirm");
        resend.Object.On.Click += _ => OnConfirm();
    }

    protected override void OnStarted() => input.Done = OnEndEdit;

    /// <summary>Closing the page ends the editing, too, and must not send a code.</summary>
    protected override void OnDisabled() => input.Done = null;

    void OnEndEdit(string code)
    {
        error.Text = code.Length switch { 0 => "请输入验证码", VerifyCodeLength => "", _ => "无效验证码" };
        if (error.Text != "")
            return;
        Run(KeepFocus());
        action?.Invoke(_phoneNum, code);
    }

    /// <summary>Enter leads on to the page's next step, which is a guest's game. A code that is refused is corrected here.</summary>
    IEnumerator<Wait> KeepFocus()
    {
        yield return Wait.Frame;
        Object.GetAbove<FocusFrame>()?.Current = input.Object;
    }
}
