/*
 * Keeps the role tags in a plain list and answers both ways: which roles a tag has and which tags
 * a role carries. Read appends one entry for each row, and the look-ups scan the list.
 */
namespace Courtlark.Client;

/// <summary>A row of RoleTag: a tag and its roles.</summary>
public sealed class RoleTagData
{
    public uint TagID;
    public List<uint> RoleID = [];
    public string AtlasName = "";
    public string SpriteName = "";
}

/// <summary>Tags by which the hall's screens mark roles, their icons, and who carries them.</summary>
public sealed class RoleTagConfig : ConfigBase
{
    public List<RoleTagData> Data = [];

    public RoleTagConfig() => RegisterTable("RoleTag", Read, TableOptions.MayBeEmpty);

    public RoleTagData? GetData(uint TagID) => Data.Find(tag => tag.TagID == TagID);
    public List<uint> GetAllTagID() => Data.ConvertAll(tag => tag.TagID);
    /// <summary>
    /// Gives a tag once for each time that its list names the role; a role without tags gets an
    /// empty list.
    /// </summary>
    public List<uint> GetRoleTag(uint roleID) => [.. Data.SelectMany(tag => tag.RoleID.Where(role => role == roleID).Select(_ => tag.TagID))];
    public bool HasTag(uint tagID, uint roleID) => GetData(tagID)?.RoleID.Contains(roleID) ?? false;

    void Read(TableRow row)
    {
        var tag = new RoleTagData { TagID = row.Strict.UInt("TagID"), RoleID = row.Strict.UInts("RoleID", '&') };
        // The cell must split into exactly two parts, as in "atlas@sprite". Any other present cell
        // is logged, and the tag is still added with empty names.
        if (row.List("TagIcon", '@') is [var atlas, var sprite])
            (tag.AtlasName, tag.SpriteName) = (atlas, sprite);
        else if (row.Has("TagIcon"))
            Log.Error("RoleTag ： TagIcon项配置有误");
        Data.Add(tag);
    }
}
