namespace Courtlark.Client;

/// <summary>A row of Announcement: an announcement, with its title and label.</summary>
public sealed class AnnouncementItem
{
    public string? title;
    public string? label;
    public string? info;
    public uint is_open;
    public float version;
}

/// <summary>The texts of the game's announcements; they can be shown before sign-in.</summary>
public sealed class AnnouncementConfig : ConfigBase
{
    public List<AnnouncementItem> AnnouncementItems = [];

    public AnnouncementConfig() => RegisterTable("Announcement", Read, TableOptions.MayBeEmpty);

    void Read(TableRow row) => AnnouncementItems.Add(new()
    {
        title = row.TextOrNull("name"),
        label = row.TextOrNull("label"),
        info = row.TextOrNull("info"),
        is_open = row.UInt("is_open"),
        version = row.Float("version"),
    });

    public AnnouncementItem? GetOpenItem() => Checked(AnnouncementItems).Find(item => item.is_open == 1);
}
