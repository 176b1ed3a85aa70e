namespace HalvexSDK;

/// <summary>Shows one agreement, over the page that names it.</summary>
public sealed class SingleAgreement : SdkPage
{
    protected override bool MasksGame => false;

    public void SetContent(string title, string content)
    {
        Part<Label>("Title").Text = title;
        ShowLongText(content);
    }

    public void OnClose() => Close();

    internal static void Open(InitProtocol agreement) =>
        UIUtils.LoadPrefab<SingleAgreement>("HalvexSingleAgreement").SetContent(agreement.name, agreement.content);

    protected override void OnCreated()
    {
        Bind("Close", OnClose);
        Bind("ButtonOK", OnClose);
    }
}
