/*
 * Holds the notices that arrive as JSON, with the pictures of each. ParseJson reads the text
 * through PublisherJson into a NoticeInfoList and hands out the list inside it. A text that can't
 * be read gives an empty list, since the reader then returns a record with its defaults.
 */
using System.Text.Json.Serialization;

namespace Tovik;

public sealed class PicInfo
{
    public string picPath = "", hashValue = "";
    public eTOVIK_SCREENDIR screenDir;
}

public sealed class NoticeInfoList
{
    /// <summary>
    /// Read under this one name: with null no alias is added, which would otherwise be
    /// "__notice_list".
    /// </summary>
    [JsonPropertyName("_notice_list"), Underscored(null)] public List<NoticeInfo> list = [];
}

/// <summary>A notice that the publisher has for the players.</summary>
public sealed class NoticeInfo
{
    public string msg_id = "", open_id = "", msg_url = "", msg_scene = "", start_time = "", end_time = "", update_time = "";

    /// <summary>One of <see cref="eMSG_NOTICETYPE"/>.</summary>
    public int msg_type;

    /// <summary>One of <see cref="eMSG_CONTENTTYPE"/>.</summary>
    public int content_type;
    public int msg_order;
    public string msg_title = "", msg_content = "", content_url = "";
    public List<PicInfo> picArray = [];
    [JsonPropertyName("_list"), Underscored(null)] public NoticeInfo? list;

    /// <summary>
    /// The text must not be null, because its length is logged before the reader gets it.
    /// </summary>
    public static List<NoticeInfo> ParseJson(string json)
    {
        Log.Info($"len:{json.Length} NoticeInfo:{json}");
        return PublisherJson.Read<NoticeInfoList>(json).list;
    }

    public override string ToString() =>
        $"NoticeId:{msg_id}NoticeContentType:{content_type}; NoticeTitle: {msg_title}; NoticeContent: {msg_content}; NoticePic: "
        + string.Concat(picArray.Select(picture => $"{picture};"));
}
