/*
 * Loads the tasks, point awards and running times of the trials event, each into a dictionary
 * keyed by the row's id. The constructor ties each table to its reader, which handles one row per
 * call. For scripts, three getters pass the values of one dictionary each to
 * TableExport.ToLuaArray; C# callers can ask for a task's type.
 */
namespace Courtlark.Client;

/// <summary>A row of PointAward: the award for a number of points.</summary>
public sealed class TrialsTaskPointAwardData
{
    public uint id;
    public uint tId;
    public uint type;
    public uint point;
    public uint awardpackId;
    public string? previewGoodsId;
}

/// <summary>A row of TrialsTask: a task of the trials event.</summary>
public sealed class TrialsTaskData
{
    public uint id;
    public uint type;
    public string? icon;
    public string? title;
    public string? desc;
    public string? award_tips;
    public uint award_id;
    public uint show_process;
    /// <summary>
    /// Kept as the cell's text; nothing here splits it into a screen and a sub id.
    /// </summary>
    public string? link;
    public uint activity;
    /// <summary>
    /// ReadTask passes the same 1 for a missing column, so keep the two defaults alike.
    /// </summary>
    public uint open_appraisal = 1;
}

/// <summary>A row of TrialsTaskTime: when the trials event runs.</summary>
public sealed class TrialsTaskTimeData
{
    public uint id;
    public long stTime;
    public long edTime;
    public uint mailId;
}

/// <summary>The trials event: its tasks, the awards for points, and when it runs.</summary>
public sealed class TrialsTaskConfig : ConfigBase
{
    const TableOptions OPTIONS = TableOptions.LineFeeds | TableOptions.MayBeEmpty;

    public OrderedDictionary<uint, TrialsTaskPointAwardData> TrialsTaskPointAwardDatas = [];
    public OrderedDictionary<uint, TrialsTaskData> TrialsTaskDatas = [];
    public OrderedDictionary<uint, TrialsTaskTimeData> TrialsTaskTimeDatas = [];

    public TrialsTaskConfig()
    {
        RegisterTable("PointAward", ReadAward, OPTIONS);
        RegisterTable("TrialsTask", ReadTask, OPTIONS | TableOptions.UnparsedIsMissing);
        RegisterTable("TrialsTaskTime", ReadTime, OPTIONS);
    }

    /// <summary>
    /// A later row with the same id replaces the earlier one and takes over its place in the order
    /// that ToLuaArray receives.
    /// </summary>
    void ReadAward(TableRow row) => TrialsTaskPointAwardDatas[row.UInt("id")] = new()
    {
        id = row.UInt("id"),
        tId = row.UInt("t_id"),
        type = row.UInt("type"),
        point = row.UInt("point"),
        awardpackId = row.UInt("awardpack_id"),
        previewGoodsId = row.NonEmptyText("preview_goods_id"),
    };

    /// <summary>
    /// Unlike in the two other readers, TryAdd keeps the first row of a repeated id and drops later
    /// ones.
    /// </summary>
    void ReadTask(TableRow row) => TrialsTaskDatas.TryAdd(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        type = row.UInt("type"),
        icon = row.TextOrNull("icon"),
        title = row.TextOrNull("title"),
        desc = row.TextOrNull("desc"),
        award_tips = row.TextOrNull("award_tips"),
        award_id = row.UInt("award_id"),
        show_process = row.UInt("show_process"),
        link = row.TextOrNull("link"),
        activity = row.UInt("activity"),
        open_appraisal = row.UInt("open_appraisal", missing: 1),
    });

    void ReadTime(TableRow row) => TrialsTaskTimeDatas[row.UInt("id")] = new()
    {
        id = row.UInt("id"),
        stTime = row.Time("st_time"),
        edTime = row.Time("ed_time"),
        mailId = row.UInt("mail_id"),
    };

    public LuaTable? GetTrialsTaskConfig() => TableExport.ToLuaArray(TrialsTaskDatas.Values);
    public LuaTable? GetTrialsTaskPointAwardConfig() => TableExport.ToLuaArray(TrialsTaskPointAwardDatas.Values);
    public LuaTable? GetTrialsTaskTimeConfig() => TableExport.ToLuaArray(TrialsTaskTimeDatas.Values);

    /// <summary>
    /// An unknown id gives 0, the same as a task whose type is 0, so 0 alone does not prove that
    /// the task is missing.
    /// </summary>
    public uint GetTypeById(uint id) => TrialsTaskDatas.Find(id)?.type ?? 0;
}
