namespace Courtlark.Client;

public sealed partial class MainPlayer
{
    public List<MailInfo>? MailList;

    public void InitMailInfo(List<MailInfo> mails) => MailList = mails;
    public void AddNewMail(MailInfo mail) => (MailList ??= []).Add(mail);
    public MailInfo? GetMailByID(uint id) => MailList?.Find(mail => mail.id == id);
    public MailInfo? GetMailByUUID(string uuid) => MailList?.Find(mail => mail.uuid_str == uuid);
    public string? GetMailUUIDByID(uint id) => GetMailByID(id)?.uuid_str;

    public void ReadMail(string uuid)
    {
        if (GetMailByUUID(uuid) is { } mail)
            mail.state = (uint)(mail.attachment is { attachment.Count: > 0 } ? MailState.READ_NOT_GET : MailState.READ_WITHOUT);
    }

    /// <summary>Some mails are deleted once their attachment is taken.</summary>
    public void GetMailAttachment(string uuid)
    {
        if (GetMailByUUID(uuid) is not { } mail)
            return;
        if (mail.get_delete == 1)
            MailList!.Remove(mail);
        else if ((MailState)mail.state == MailState.READ_NOT_GET)
            mail.state = (uint)MailState.READ_GET;
    }
}
