namespace HalvexSDK;

/// <summary>Names one of the further agreements, and opens it.</summary>
public sealed class AgreementEntryItem : Component
{
    InitProtocol protocol = new();

    public void SetIndex(int index)
    {
        protocol = HalvexSDKInit.Agreements[index];
        Object.Need<Label>("Text").Text = $"《{protocol.name}》";
    }

    public void OnSelect() => SingleAgreement.Open(protocol);

    protected override void OnCreated() => Object.On.Click += _ => OnSelect();
}
