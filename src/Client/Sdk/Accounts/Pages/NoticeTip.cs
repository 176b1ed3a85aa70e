namespace HalvexSDK;

/// <summary>What the service wants everybody to read before signing in.</summary>
public sealed class NoticeTip : SdkPage
{
    string content = "";

    protected override bool MasksGame => false;

    public NoticeTip SetNoticeTitle(string title)
    {
        Part<Label>("Title").Text = title;
        return this;
    }

    public NoticeTip SetNoticeContent(string text)
    {
        content = text;
        return this;
    }

    public void Show() => ShowLongText(content);
    public void OnClickConfirmBtn() => GoOnTo(() => HalvexLogin.OpenLoginPage(0));

    protected override void OnCreated() => Bind("ButtonOK", OnClickConfirmBtn);
}
