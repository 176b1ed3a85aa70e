namespace Courtlark.Client;

/// <summary>Switches a password field of a sign-in page between dots and plain text, like <see cref="HalvexSDK.ShowPasswordButton"/>.</summary>
public sealed class UIAccountShowPwd : Component
{
    [Setting] public TextInput? putInput;

    public void SetInputTypeByPassword() => putInput?.Masked = true;

    public void SetInputTypeByStandard() => putInput?.Masked = false;
}
