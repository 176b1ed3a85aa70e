/*
 * Loads five tables of advert prizes, each into its own dictionary keyed by id, and exports them
 * to scripts as Lua tables. The constructor ties each table to a reader, which builds one row
 * object per call. The readers differ on repeated ids: the blind box reader lets the last row win,
 * the other four keep the first. The tables stay separate, and neither the odds nor the daily
 * limits are applied here.
 */
namespace Courtlark.Client;

/// <summary>A row of AdviceBox: a prize of the blind box.</summary>
public sealed class AdSenceBlindBoxData
{
    public uint ID;
    public string? BaiZhu;
    public string? GoodsId;
    /// <summary>
    /// Text here, while Num is a number in the other three kinds of prize, so code that treats
    /// prizes alike has to convert it.
    /// </summary>
    public string? Num;
    public uint AppearOdd;
    public uint LottryOdd;
}

/// <summary>A row of AdviceBoxRookie: a prize for newcomers.</summary>
public sealed class AdSenceRookieData
{
    public uint ID;
    public string? BaiZhu;
    public string? GoodsId;
    public uint Num;
    public uint Wait;
}

/// <summary>A row of AdviceMultiBox: a prize of the box that holds several.</summary>
public sealed class AdviceMultiBoxData
{
    public uint ID;
    public string? BaiZhu;
    public string? GoodsId;
    public uint Num;
}

/// <summary>A row of AdviceDialBox: a prize on a wheel.</summary>
public sealed class AdviceDialBoxData
{
    public uint ID;
    public string? BaiZhu;
    public string? GoodsId;
    public uint Num;
    public uint CanScale;
}

/// <summary>A row of AdviceDial: a wheel, and how often it turns each day.</summary>
public sealed class AdviceDialData
{
    public uint ID;
    public string? Name;
    public uint DailyTimes;
    public uint FinalAward;
    public uint FinalAwardTimes;
    public string? Icon;
}

/// <summary>The rewards for watching advertisements. "BaiZhu" is a free remark.</summary>
public sealed class AdsenceConfig : ConfigBase
{
    const TableOptions OPTIONS = TableOptions.LineFeeds | TableOptions.MayBeEmpty;

    /// <summary>
    /// These dictionaries bear the names of their row types; in an expression such as
    /// AdSenceBlindBoxData.Values the name means the dictionary, not the type.
    /// </summary>
    public OrderedDictionary<uint, AdSenceBlindBoxData> AdSenceBlindBoxData = [];
    public OrderedDictionary<uint, AdSenceRookieData> AdSenceRookieData = [];
    public OrderedDictionary<uint, AdviceMultiBoxData> AdviceMultiBoxData = [];
    public OrderedDictionary<uint, AdviceDialBoxData> AdviceDialBoxData = [];
    public OrderedDictionary<uint, AdviceDialData> AdviceDialData = [];

    public AdsenceConfig()
    {
        RegisterTable("AdviceBox", ReadBlindBox, OPTIONS);
        RegisterTable("AdviceBoxRookie", ReadRookieBox, OPTIONS);
        RegisterTable("AdviceMultiBox", ReadMultiBox, OPTIONS);
        RegisterTable("AdviceDialBox", ReadDialBox, OPTIONS);
        RegisterTable("AdviceDial", ReadDial, OPTIONS);
    }

    /// <summary>
    /// The indexer overwrites, so a second row with id 4 replaces the first one but keeps its place
    /// in the order.
    /// </summary>
    void ReadBlindBox(TableRow row) => AdSenceBlindBoxData[row.UInt("id")] = new()
    {
        ID = row.UInt("id"),
        BaiZhu = row.TextOrNull("baizhu"),
        GoodsId = row.TextOrNull("goods_id"),
        Num = row.NonEmptyText("num"),
        AppearOdd = row.UInt("appear_odd"),
        LottryOdd = row.UInt("lottery_odd"),
    };

    /// <summary>
    /// TryAdd keeps the first row of an id. Changing it to an indexer would turn that round and let
    /// later rows replace earlier ones.
    /// </summary>
    void ReadRookieBox(TableRow row) => AdSenceRookieData.TryAdd(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        BaiZhu = row.TextOrNull("baizhu"),
        GoodsId = row.TextOrNull("goods_id"),
        Num = row.UInt("num"),
        Wait = row.UInt("wait"),
    });

    void ReadMultiBox(TableRow row) => AdviceMultiBoxData.TryAdd(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        BaiZhu = row.TextOrNull("baizhu"),
        GoodsId = row.TextOrNull("goods_id"),
        Num = row.UInt("num"),
    });

    void ReadDialBox(TableRow row) => AdviceDialBoxData.TryAdd(row.UInt("id"), new()
    {
        ID = row.UInt("id"),
        BaiZhu = row.TextOrNull("baizhu"),
        GoodsId = row.TextOrNull("goods_id"),
        Num = row.UInt("num"),
        CanScale = row.UInt("canSacle"),
    });

    /// <summary>
    /// The titles in this table begin with a capital, as in Id and Daily_times, unlike those of the
    /// other four. Key and ID come from the same cell and so agree.
    /// </summary>
    void ReadDial(TableRow row) => AdviceDialData.TryAdd(row.UInt("Id"), new()
    {
        ID = row.UInt("Id"),
        Name = row.TextOrNull("Name"),
        DailyTimes = row.UInt("Daily_times"),
        FinalAward = row.UInt("Final_award"),
        FinalAwardTimes = row.UInt("Final_award_times"),
        Icon = row.TextOrNull("Icon"),
    });

    /// <summary>The blind boxes.</summary>
    public LuaTable? GetLevelUpConfig() => TableExport.ToLuaArray(AdSenceBlindBoxData.Values);

    /// <summary>The boxes for new players.</summary>
    public LuaTable? GetSkillBuyGiftListConfig() => TableExport.ToLuaArray(AdSenceRookieData.Values);

    /// <summary>
    /// As with the two exports above, only the values go to the script, in the order in which their
    /// ids were first stored; the id is found in each row's ID field.
    /// </summary>
    public LuaTable? GetAdviceMultiBoxConfig() => TableExport.ToLuaArray(AdviceMultiBoxData.Values);
    public LuaTable? GetAdviceDialBoxConfig() => TableExport.ToLuaArray(AdviceDialBoxData.Values);
    public LuaTable? GetAdviceDialConfig() => TableExport.ToLuaArray(AdviceDialData.Values);
}
