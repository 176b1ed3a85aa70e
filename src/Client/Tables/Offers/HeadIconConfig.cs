/*
 * Loads three tables of icons into dictionaries by ID and exports them to Lua. All three are
 * parsed with the same options and one reader each, and a later row with the same ID replaces the
 * earlier one. Only the HeadIcon export filters its rows, through IsShow, which depends on the
 * server mode and on the player's area. The other two exports hand over their rows without that
 * filter.
 */
namespace Courtlark.Client;

/// <summary>A row of HeadIcon: a portrait, and the goods that bring it.</summary>
public sealed class HeadIconData
{
    public uint ID;
    public uint Weight;
    public uint GoodsID;
    public uint Type;

    /// <summary>The one area that shows the icon; 0 for all.</summary>
    public uint ShowCondition;

    /// <summary>1 keeps it visible in review mode.</summary>
    public uint OpenAppraisal;
    public uint canused;

    /// <summary>
    /// Both halves must hold. With ShowCondition 3 and OpenAppraisal 0, the icon shows only in area
    /// 3 and only outside an appraisal server. It is worked out anew on each read, so it follows
    /// the current server and area.
    /// </summary>
    public bool IsShow => (OpenAppraisal == 1 || !CoreConst.IsAppraisalServer) && (ShowCondition == 0 || ShowCondition == SDKStaticManager.GetAreaId());
}

/// <summary>A row of ChallengeIcon: an icon for challenges.</summary>
public sealed class ChallengeIconDate
{
    public uint ID;
    public uint Weight;
    public uint GoodsID;
    public uint Type;
    public uint ShowCondition;
    public uint OpenAppraisal;
    public uint canused;
}

/// <summary>A row of IconHead: a head icon, and what unlocks it.</summary>
public sealed class IconHeadData
{
    /// <summary>
    /// Has the columns of HeadIcon and, in addition, UnlockType.
    /// </summary>
    public uint ID;
    public uint Weight;
    public uint GoodsID;
    public uint Type;
    public uint ShowCondition;
    public uint OpenAppraisal;
    public uint UnlockType;
    public uint canused;
}

/// <summary>Goods that are portraits and icons, which a player can own and pick.</summary>
public sealed class HeadIconConfig : ConfigBase
{
    /// <summary>
    /// Shared by the three tables, so a change here alters how each of them is parsed.
    /// </summary>
    const TableOptions OPTIONS = TableOptions.LineFeeds | TableOptions.MayBeEmpty;
    const string NO_ROWS = "【配置问题】配置文件[GoodsAttr]错误或读取错误";

    public OrderedDictionary<uint, HeadIconData> HeadIconDatas = [];
    public OrderedDictionary<uint, ChallengeIconDate> ChallengeIconDates = [];
    public OrderedDictionary<uint, IconHeadData> IconHeadDatas = [];

    public HeadIconConfig()
    {
        // Registered as a raw file, unlike the two tables below, because the text is logged before
        // it is parsed. The parser therefore has to be called by hand, with the same name and
        // options.
        RegisterFile("HeadIcon", (string text) =>
        {
            Log.Info($"text = {text}");
            TableText.Read("HeadIcon", text, ReadHeadIcon, OPTIONS);
        });
        RegisterTable("ChallengeIcon", ReadChallengeIcon, OPTIONS);
        RegisterTable("IconHead", ReadIconHead, OPTIONS);
    }

    /// <summary>
    /// The key and the ID field come from the same cell, so they agree after loading.
    /// </summary>
    void ReadHeadIcon(TableRow row) => HeadIconDatas[row.UInt("ID")] = new()
    {
        ID = row.UInt("ID"),
        Weight = row.UInt("Weight"),
        GoodsID = row.UInt("GoodsID"),
        Type = row.UInt("Type"),
        ShowCondition = row.UInt("ShowCondition"),
        OpenAppraisal = row.UInt("OpenAppraisal"),
    };

    void ReadChallengeIcon(TableRow row) => ChallengeIconDates[row.UInt("ID")] = new()
    {
        ID = row.UInt("ID"),
        Weight = row.UInt("Weight"),
        GoodsID = row.UInt("GoodsID"),
        Type = row.UInt("Type"),
        ShowCondition = row.UInt("ShowCondition"),
        OpenAppraisal = row.UInt("OpenAppraisal"),
    };

    void ReadIconHead(TableRow row) => IconHeadDatas[row.UInt("ID")] = new()
    {
        ID = row.UInt("ID"),
        Weight = row.UInt("Weight"),
        GoodsID = row.UInt("GoodsID"),
        Type = row.UInt("Type"),
        ShowCondition = row.UInt("ShowCondition"),
        OpenAppraisal = row.UInt("OpenAppraisal"),
        UnlockType = row.UInt("UnlockType"),
    };

    /// <summary>Only the icons that this account may see.</summary>
    public LuaTable? GetHeadIconConfig()
    {
        // Tests the loaded rows, not the visible ones. If rows exist but IsShow hides them all,
        // the result is an empty table without an error; null means that nothing was loaded.
        if (HeadIconDatas.Count > 0)
            return LuaTool.toLuaToTable(HeadIconDatas.Values.Where(icon => icon.IsShow).ToList());
        Log.Error(NO_ROWS);
        return null;
    }

    /// <summary>
    /// ShowCondition and OpenAppraisal are not applied here, so the caller also gets rows limited
    /// to another area.
    /// </summary>
    public LuaTable? GetIconHeadConfig() => TableExport.ToLuaArray(IconHeadDatas.Values, NO_ROWS);

    public LuaTable? GetChallengeIconConfig() => TableExport.ToLuaArray(ChallengeIconDates.Values, NO_ROWS);

    /// <summary>
    /// Looks up by ID alone and does not check ShowCondition or OpenAppraisal.
    /// </summary>
    public ChallengeIconDate? GetGetChallengeIconByID(uint id) => Checked(ChallengeIconDates).Find(id, "没有找到taskID: {0}对应的数据, from 配置文件[ChallengeIcon]");
}
