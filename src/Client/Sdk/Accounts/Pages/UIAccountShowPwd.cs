namespace Courtlark.Client;

/// <summary>Switches a password field between dots and plain text.</summary>
public sealed class UIAccountShowPwd : Component
{
    [Setting] public TextInput? putInput;

    public void SetInputTypeByPassword() => putInput?.Masked = true;

    public void SetInputTypeByStandard() => putInput?.Masked = false;
}
