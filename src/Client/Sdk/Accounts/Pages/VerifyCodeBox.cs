namespace HalvexSDK;

/// <summary>The second half of the code page: takes the code, and acts on it as soon as its editing ends.</summary>
public sealed class VerifyCodeBox : Component
{
    public const int VerifyCodeLength = 4;

    Label error = null!;
    ResendButton resend = null!;
    string _phoneNum = "";
    Action<string, string>? action;

    public TextInput Field { get; private set; } = null!;

    public void SetContent(string number, Action<string, string>? onVerifyCode)
    {
        error.Text = "";
        _phoneNum = number;
        Object.Need<Label>("Code/Name").Text = $"已发送至 {number}";
        Field.Text = "";
        resend.StartCountdown();
        action = onVerifyCode;
    }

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
        Field = Object.Need<TextInput>("Code/Input");
        error = Object.Need<Label>("Code/Error");
        resend = Object.Need<ResendButton>("Confirm");
        resend.Object.On.Click += _ => OnConfirm();
    }

    protected override void OnEnabled() => (Field.Done, Field.Entered) = (OnEndEdit, OnEntered);

    /// <summary>Closing the page ends the editing, too, and must not send a code.</summary>
    protected override void OnDisabled() => (Field.Done, Field.Entered) = (null, null);

    void OnEndEdit(string code)
    {
        error.Text = code.Length switch { 0 => "请输入验证码", VerifyCodeLength => "", _ => "无效验证码" };
        if (error.Text == "")
            action?.Invoke(_phoneNum, code);
    }

    /// <summary>Enter leads to no next step: a code that is too short is to be completed.</summary>
    void OnEntered() => Field.Focused = error.Text != "";
}
