namespace HalvexSDK;

/// <summary>The first half of the code page: takes a phone number and has a code sent to it.</summary>
public sealed class PhoneNumBox : Component
{
    const int NUMBER_LENGTH = 11;

    [Setting] public SceneObject? OneKeyButton;

    /// <summary>See <see cref="RequestVerifyCodeParam.useType"/>.</summary>
    public int useType;

    TextInput input = null!;
    Label error = null!;

    public void SetContent(string title, bool showOneKeyLogin, int useType)
    {
        Object.Need<Label>("Number/Name").Text = title;
        OneKeyButton?.Active = showOneKeyLogin;
        this.useType = useType;
    }

    public void OnConfirm()
    {
        error.Text = input.Text.Length switch { 0 => LoginUtils.ErrPhoneEmpty, NUMBER_LENGTH => "", _ => LoginUtils.ErrPhoneInvalid };
        if (error.Text == "")
            HalvexLogin.RequestVerifyCode(input.Text, useType);
    }

    protected override void OnCreated()
    {
        input = Object.Need<TextInput>("Number/Input");
        error = Object.Need<Label>("Number/Error");
        Object.Need("Confirm").On.Click += _ => OnConfirm();
        input.Entered = () =>
        {
            input.Focused = true;
            OnConfirm();
        };
    }

    protected override void OnEnabled()
    {
        input.Text = "";
        OneKeyButton?.Active = StoredAccount.HasToken;
    }

    protected override void OnStarted() => error.Text = "";
}
