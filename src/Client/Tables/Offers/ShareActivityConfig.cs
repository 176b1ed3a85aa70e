/*
 * Reads ShareActivity into a list in the order of the rows, and finds an activity by scanning that
 * list for its id.
 */
namespace Courtlark.Client;

/// <summary>A row of ShareActivity: an activity that rewards sharing.</summary>
public sealed class ShareActivity
{
    public uint id;
    public uint shareID;
    public string? name;
    public string? link;
    /// <summary>
    /// The atlas and the path are the two halves of the enterbtn_icon cell, divided at '@'; the
    /// next two fields come from content_icon in the same way.
    /// </summary>
    public string? enterBtnAtlas;
    public string? enterBtnIconPath;
    public string? contentAtlas;
    public string? contentIconPath;
    public uint awardpack1;
}

/// <summary>Activities that reward sharing.</summary>
public sealed class ShareActivityConfig : ConfigBase
{
    public List<ShareActivity> shareActivitys = [];

    public ShareActivityConfig() => RegisterTable("ShareActivity", Read, TableOptions.MayBeEmpty);

    void Read(TableRow row)
    {
        var activity = new ShareActivity
        {
            id = row.UInt("id"),
            shareID = row.UInt("share_id"),
            name = row.TextOrNull("name"),
            link = row.TextOrNull("link"),
            awardpack1 = row.UInt("award_pack1"),
        };
        (activity.enterBtnAtlas, activity.enterBtnIconPath) = row.Halves("enterbtn_icon", '@');
        (activity.contentAtlas, activity.contentIconPath) = row.Halves("content_icon", '@');
        shareActivitys.Add(activity);
    }

    /// <summary>
    /// If an id is repeated, the first row with it is returned; an unknown id gives null without a
    /// log entry here.
    /// </summary>
    public ShareActivity? GetShareActivityConfigById(uint id) => shareActivitys.Find(activity => activity.id == id);
}
