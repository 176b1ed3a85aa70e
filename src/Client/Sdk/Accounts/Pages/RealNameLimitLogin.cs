namespace HalvexSDK;

/// <summary>Tells a minor why he may not play now.</summary>
public sealed class RealNameLimitLogin : SdkPage
{
    public void SetDesc(string text) => Part<Label>("Message").Text = text;
    public void OnConfirm() => GoOnTo(() => HalvexRealNameAuth.OnHalvexRealNameLimitTipConfirm(true));

    protected override void OnCreated()
    {
        base.OnCreated();
        Bind("ButtonOK", OnConfirm);
    }
}
