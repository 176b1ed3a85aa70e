/*
 * Joins three tables by id to find what a share posts and which picture goes with it. The
 * constructor registers a reader for each table, and each reader fills its own dictionary. A Share
 * row holds the ids of its posts in id0 to id3 and of its pictures in res_id. These ids are
 * resolved only when a getter is called, so the tables can be read in any order, but all of them
 * must be read before the getters that join them give full answers.
 */
namespace Courtlark.Client;

/// <summary>A row of Share: what there is to share, with its pictures and posts.</summary>
public sealed class ShareBase
{
    public uint id;
    public uint type;

    /// <summary>The pictures, of which one is drawn.</summary>
    public uint[] res_id = [];

    /// <summary>The post for each scene of the platforms; 0 for none.</summary>
    public uint id0;
    public uint id1;
    public uint id2;
    public uint id3;
    public string? channels;

    /// <summary>
    /// A space follows each picture id, so the pictures 3 and 4 print as "3 4 ". The channels are
    /// left out.
    /// </summary>
    public override string ToString() =>
        $"[ShareBase] id:{id},type:{type},res_id:{string.Concat(res_id.Select(res => $"{res} "))},id0:{id0},id1:{id1},id2:{id2},id3:{id3}";
}

/// <summary>A row of Shareres: a picture for posts.</summary>
public sealed class ShareRes
{
    public uint id;
    public string? picAtlas;
    public string? pic;
    public string? fontAtlas;
    public string? fontPic;
    public Vector3 position;

    public override string ToString() => $"[ShareRes] id:{id},pic:{picAtlas}@{pic},fontPic:{fontAtlas}@{fontPic},position:{position}";
}

/// <summary>A row of Shareinfo: a post. Its title, description and address are format texts.</summary>
public sealed class ShareInfo
{
    public uint id;
    public uint type;
    public uint flag;
    public int action;
    public uint tag;
    public string? title;
    public string? desc;
    public string? icon;
    public string? preview;
    public string? ext;
    public string? url;
    public string? channels;

    public override string ToString() =>
        $"[ShareInfo] id:{id},type:{type},flag:{flag},action:{action},\n\rtag:{tag},title:{title},ext:{ext},\n\ricon:{icon},preview:{preview},\n\rurl:{url},\n\r,desc:{desc}";
}

/// <summary>What is posted when a player shares something on the publisher's messengers.</summary>
public sealed class ShareConfig : ConfigBase
{
    const TableOptions OPTIONS = TableOptions.LineFeeds | TableOptions.MayBeEmpty;

    public OrderedDictionary<uint, ShareBase> shareBaseDic = [];
    public OrderedDictionary<uint, ShareRes> shareResDic = [];
    public OrderedDictionary<uint, ShareInfo> shareInfoDic = [];

    public ShareConfig()
    {
        RegisterTable("Share", ReadShare, OPTIONS);
        RegisterTable("Shareres", ReadPicture, OPTIONS);
        RegisterTable("Shareinfo", ReadPost, OPTIONS);
    }

    /// <summary>
    /// Add throws on a second row with the same id, so ids must be unique within the table. The
    /// pictures are separated by "&amp;", so "3&amp;4" becomes two ids.
    /// </summary>
    void ReadShare(TableRow row) => shareBaseDic.Add(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        type = row.UInt("type"),
        res_id = [.. row.UInts("res_id", '&')],
        id0 = row.UInt("id0"),
        id1 = row.UInt("id1"),
        id2 = row.UInt("id2"),
        id3 = row.UInt("id3"),
        channels = row.NonEmptyText("channels"),
    });

    void ReadPicture(TableRow row)
    {
        var picture = new ShareRes { id = row.UInt("id") };
        // The pattern matches exactly two parts: "a@b" gives the atlas a and the sprite b. With
        // any other number of parts both fields stay null.
        if (row.List("pic", '@') is [var atlas, var sprite])
            (picture.picAtlas, picture.pic) = (atlas, sprite);
        if (row.List("fontPic", '@') is [var fontAtlas, var fontSprite])
            (picture.fontAtlas, picture.fontPic) = (fontAtlas, fontSprite);
        // "10&20" becomes (10, 20, 0). Unless there are exactly two parts, the position keeps its
        // default.
        if (row.List("pos", '&') is [var x, var y])
            picture.position = new(row.ToFloat(x), row.ToFloat(y), 0);
        shareResDic.Add(picture.id, picture);
    }

    /// <summary>
    /// As with shares, a repeated id makes Add throw.
    /// </summary>
    void ReadPost(TableRow row) => shareInfoDic.Add(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        type = row.UInt("type"),
        flag = row.UInt("flag"),
        action = row.Int("action"),
        tag = row.UInt("tag"),
        title = row.TextOrNull("title"),
        desc = row.TextOrNull("desc"),
        icon = row.TextOrNull("icon"),
        preview = row.TextOrNull("preview"),
        ext = row.TextOrNull("ext"),
        url = row.TextOrNull("url"),
        channels = row.NonEmptyText("channels"),
    });

    public ShareBase? GetShareBase(uint id) => shareBaseDic.Find(id);
    public ShareRes? GetShareRes(uint id) => shareResDic.Find(id);
    public ShareInfo? GetShareInfo(uint id) => shareInfoDic.Find(id);

    /// <summary>The post of a share for a scene: 0 Pim's chat, 1 Pim's space, 2 Tolo's chat, 3 Tolo's timeline.</summary>
    public ShareInfo? GetShareInfo(uint id, int scene)
    {
        if (GetShareBase(id) is not { } share)
            return null;
        // A scene outside 0 to 3 yields 0 and so ends in null, just like a scene whose column
        // holds 0. For id0 = 12 and id1 = 0, scene 0 looks up post 12 and scene 1 gives null.
        var post = scene switch { 0 => share.id0, 1 => share.id1, 2 => share.id2, 3 => share.id3, _ => 0u };
        return post == 0 ? null : GetShareInfo(post);
    }

    /// <summary>
    /// The list pattern demands at least one picture, so an unknown share or an empty res_id gives
    /// null before anything is drawn. Next(3) returns 0, 1 or 2, which are the valid indexes of
    /// three pictures. Each call draws anew, so a caller that needs the same picture twice must
    /// keep the result.
    /// </summary>
    public ShareRes? GetShareResRandom(uint id) =>
        GetShareBase(id)?.res_id is [_, ..] pictures ? GetShareRes(pictures[Random.Shared.Next(pictures.Length)]) : null;
}
