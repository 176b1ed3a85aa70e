namespace HalvexSDK;

/// <summary>The eye in a password field: shows what is typed, or masks it again. Passwords begin masked.</summary>
public sealed class ShowPasswordButton : Component
{
    [Setting] public TextInput[] Inputs = [];
    [Setting] public string HiddenIcon = "", ShownIcon = "";

    bool isPasswordVisible;

    protected override void OnCreated()
    {
        Object.On.Click += _ => Show(!isPasswordVisible);
        Show(false);
    }

    void Show(bool visible)
    {
        isPasswordVisible = visible;
        foreach (var input in Inputs)
            input.Masked = !visible;
        Object.Need<Sprite>("Icon").Image = visible ? ShownIcon : HiddenIcon;
    }
}
