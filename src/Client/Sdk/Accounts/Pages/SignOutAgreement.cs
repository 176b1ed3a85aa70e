namespace HalvexSDK;

/// <summary>What deleting an account means. Confirming it asks the service to do so.</summary>
public sealed class SignOutAgreement : SdkPage
{
    public void OnConfirm() => GoOnTo(HalvexLogin.UserSignOut);
    public void OnCancel() => Close();

    protected override void OnCreated()
    {
        var protocol = HalvexSDKInit.Agreements is [.., var last] ? last : new();
        Part<Label>("Title").Text = protocol.name;
        ShowLongText(protocol.content);
        Bind("Delete", OnConfirm);
        Bind("ButtonCancel", OnCancel);
        Bind("Close", OnCancel);
        base.OnCreated();
    }
}
