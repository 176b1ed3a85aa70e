namespace Courtlark.Client;

/// <summary>A row of WheelActivity: a prize wheel, its time and its cost.</summary>
public sealed class TurntableActivityInfo
{
    public uint id;
    public long start_time;
    public long end_time;
    public string? name;
    public string? background;
    public string? bg_player;
    public string? icon;
    public string? consume;
    public uint limit_level;
    public uint floating_id;
    public uint show_award;
    public string? draw_award;
}

/// <summary>The award for a number of turns of the wheel. No file has any.</summary>
public sealed class TurntableActivityDrawsAwardInfo
{
    public uint id;
    public uint activity_id;
    public uint draw_num;
    public uint draw_award;
}

/// <summary>The prize wheel activities.</summary>
public sealed class TurntableActivityConfig : ConfigBase
{
    public const string name1 = "WheelActivity";

    public OrderedDictionary<uint, TurntableActivityInfo> activitys = [];

    /// <summary>No file fills it.</summary>
    public OrderedDictionary<uint, TurntableActivityDrawsAwardInfo> drawsAwardInfos = [];

    public TurntableActivityConfig() => RegisterTable(name1, Read, TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    void Read(TableRow row) => activitys.TryAdd(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        start_time = row.Time("start_time"),
        end_time = row.Time("end_time"),
        name = row.TextOrNull("name"),
        background = row.TextOrNull("background"),
        bg_player = row.TextOrNull("bg_player"),
        icon = row.TextOrNull("icon"),
        consume = row.TextOrNull("consume"),
        limit_level = row.UInt("limit_level"),
        floating_id = row.UInt("floating_id"),
        show_award = row.UInt("show_award"),
        draw_award = row.TextOrNull("draw_award"),
    });

    public TurntableActivityInfo? GetTurntableActivityInfoByID(uint id) => activitys.FindOrWarn(id, "【配置问题】没有找到id : {0}对应的数据, 配置文件[TurntableActivityInfo]");

    public LuaTable? GetTurntableActivityConfig() => TableExport.ToLuaArray(activitys.Values);

    /// <summary>Always nil: awards for a number of draws have no file.</summary>
    public LuaTable? GetTurntableActivityDrawsAwardConfig() => null;
}
