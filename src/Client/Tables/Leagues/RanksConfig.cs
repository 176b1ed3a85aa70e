/*
 * Loads the troop settings and the icons of troop goods from two tables. The constructor registers
 * a reader for each: one replaces the single settings object with each row it is given, the other
 * files goods under their ids. GetConfig and GetRanksGoodsConfig then hand out the stored objects
 * themselves, so callers share them.
 */
namespace Courtlark.Client;

/// <summary>A row of Troops: the settings of troops, the squads that players found.</summary>
public sealed class RanksConfigData
{
    public uint max_num;
    /// <summary>
    /// Costs and presents are kept as the table's text; whoever uses them has to parse them.
    /// </summary>
    public string? create_cost;
    public string? create_present;
    public uint exchange_period;
    public uint vote_period;
    public string? change_cost;
    public uint invite_mail;
    public string? icon;
    public string? frame;
    public int iconID;
    public int type;
    public string? iconAtlas;
    public string? des;

    public override string ToString() => "RanksData";
}

/// <summary>A row of TroopsGoods: the icon of a troop's goods.</summary>
public sealed class RanksIconConfigData
{
    public uint id;
    public uint type;
    public string? icon;
    public string? des;
}

/// <summary>Troops: their settings, of which the last row counts, and the icons of their goods.</summary>
public sealed class RanksConfig : ConfigBase
{
    /// <summary>
    /// Null until a row of Troops has been read.
    /// </summary>
    public RanksConfigData? datas;
    public readonly OrderedDictionary<uint, RanksIconConfigData> icondata = [];

    public RanksConfig()
    {
        RegisterTable("Troops", ReadConfig, TableOptions.StoredAfterEveryCell);
        RegisterTable("TroopsGoods", ReadIconConfig, TableOptions.StoredAfterEveryCell);
    }

    public RanksConfigData? GetConfig() => datas;

    public RanksIconConfigData? GetRanksGoodsConfig(uint id) => icondata.FindOrLog(id, "配置中没有找到这个id：");

    /// <summary>
    /// Builds a new object each time instead of changing the old one, so a reference taken earlier
    /// keeps its old values.
    /// </summary>
    void ReadConfig(TableRow row) => datas = new()
    {
        max_num = row.UInt("max_num"),
        create_cost = row.TextOrNull("create_cost"),
        create_present = row.TextOrNull("create_present"),
        exchange_period = row.UInt("exchange_period"),
        vote_period = row.UInt("vote_period"),
        change_cost = row.TextOrNull("change_cost"),
        invite_mail = row.UInt("invite_mail"),
        icon = row.TextOrNull("icon"),
        frame = row.TextOrNull("frame"),
    };

    void ReadIconConfig(TableRow row)
    {
        var goods = new RanksIconConfigData { id = row.UInt("id"), type = row.UInt("type"), icon = row.TextOrNull("icon"), des = row.TextOrNull("des") };
        // One object is stored under all keys of the row, so a change made through one id shows
        // under the others; a key that is already present is overwritten.
        foreach (var key in row.Keys("id"))
            icondata[key] = goods;
    }
}
