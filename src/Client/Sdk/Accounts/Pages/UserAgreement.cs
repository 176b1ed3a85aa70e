namespace HalvexSDK;

/// <summary>The main agreement, with an entry for each further one. Whoever refuses it leaves the game.</summary>
public sealed class UserAgreement : SdkPage
{
    public void Agree() => GoOnTo(HalvexLogin.ConsentAgreement);
    public void Refuse() => App.Quit();

    protected override void OnCreated()
    {
        var agreements = HalvexSDKInit.Agreements;
        ShowLongText(agreements is [var main, ..] ? main.content : "");
        var _item = Part("Entries/Item");
        // The last agreement is the one about deleting an account.
        for (var i = 1; i < agreements.Count - 1; i++)
        {
            var entry = _item.Copy(_item.Parent);
            entry.Active = true;
            entry.Need<AgreementEntryItem>().SetIndex(i);
        }
        Part<Grid>("Entries").Reposition();
        Bind("Agree", Agree);
        Bind("Refuse", Refuse);
        base.OnCreated();
    }
}
