/*
 * Loads three tables for the golden boxes, each into a dictionary of its own keyed by the row's
 * id. The constructor registers one reader per table, and a reader handles one row per call. A box
 * names its pack and its reward by number, but nothing here joins them, so whoever uses a box
 * looks both up. The three getters turn the stored rows into Lua tables for scripts.
 */
namespace Courtlark.Client;

/// <summary>A row of ActivityGoldenPack: a pack of the golden boxes.</summary>
public sealed class ActivityGoldenPackData
{
    public uint ID;
    public uint Time;
    public string? BaiZhu;
    public uint GoodsId;
    public uint Num;
}

/// <summary>A row of ActivityGoldenBox: a golden box, and when it can be had.</summary>
public sealed class ActivityGoldenBoxData
{
    public uint ID;
    public string? BaiZhu;
    public uint PackId;
    public string? PackPic;
    public uint RewardId;
    public string? RewardPic;
    public long StartTime;
    public long EndTime;
    public string? EnterIcon;
    public uint PurchaseId;
    public uint Need;
}

/// <summary>A row of ActivityGoldenReward: what a golden box holds.</summary>
public sealed class ActivityGoldenRewardData
{
    public uint ID;
    public string? BaiZhu;
    public string? Reward;
}

/// <summary>The golden box activity: packs, boxes and rewards. "BaiZhu" is a free remark.</summary>
public sealed class ActivityGoldenConfig : ConfigBase
{
    const TableOptions OPTIONS = TableOptions.LineFeeds | TableOptions.MayBeEmpty;

    public OrderedDictionary<uint, ActivityGoldenPackData> ActivityGoldenPackDatas = [];
    public OrderedDictionary<uint, ActivityGoldenBoxData> ActivityGoldenBoxDatas = [];
    public OrderedDictionary<uint, ActivityGoldenRewardData> ActivityGoldenRewardDatas = [];

    public ActivityGoldenConfig()
    {
        RegisterTable("ActivityGoldenPack", ReadPack, OPTIONS);
        RegisterTable("ActivityGoldenBox", ReadBox, OPTIONS);
        RegisterTable("ActivityGoldenReward", ReadReward, OPTIONS);
    }

    /// <summary>
    /// Assigning through the indexer makes a repeated id replace the earlier row in its old place:
    /// ids 1, 2, 1 leave two rows, with the later 1 still in front.
    /// </summary>
    void ReadPack(TableRow row) => ActivityGoldenPackDatas[row.UInt("id")] = new()
    {
        ID = row.UInt("id"),
        Time = row.UInt("time"),
        BaiZhu = row.TextOrNull("baizhu"),
        GoodsId = row.UInt("goods_id"),
        Num = row.UInt("num"),
    };

    /// <summary>
    /// A repeated id replaces the earlier box, as with the packs. The times are only stored;
    /// whether a box can be had now is for the caller to judge.
    /// </summary>
    void ReadBox(TableRow row) => ActivityGoldenBoxDatas[row.UInt("id")] = new()
    {
        ID = row.UInt("id"),
        BaiZhu = row.TextOrNull("baizhu"),
        PackId = row.UInt("pack_id"),
        PackPic = row.TextOrNull("pack_pic"),
        RewardId = row.UInt("reward_id"),
        RewardPic = row.TextOrNull("reward_pic"),
        StartTime = row.Time("start_time"),
        EndTime = row.Time("end_time"),
        EnterIcon = row.TextOrNull("enter_icon"),
        PurchaseId = row.UInt("purchase_id"),
        Need = row.UInt("need"),
    };

    void ReadReward(TableRow row) => ActivityGoldenRewardDatas[row.UInt("id")] = new()
    {
        ID = row.UInt("id"),
        BaiZhu = row.TextOrNull("baizhu"),
        Reward = row.TextOrNull("reward"),
    };

    /// <summary>
    /// Only the values are passed on, so a script takes a row's id from its ID field and not from
    /// the dictionary key.
    /// </summary>
    public LuaTable? GetActivityGoldenPackConfig() => TableExport.ToLuaArray(ActivityGoldenPackDatas.Values);
    public LuaTable? GetActivityGoldenBoxConfig() => TableExport.ToLuaArray(ActivityGoldenBoxDatas.Values);
    public LuaTable? GetActivityGoldenRewardConfig() => TableExport.ToLuaArray(ActivityGoldenRewardDatas.Values);
}
