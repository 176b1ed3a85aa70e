/*
 * Loads the DirectPurchase table and keeps each product in two forms that share the same objects.
 * One dictionary is keyed by product id and serves lookups and the Lua export; the other is keyed
 * by row number and is handed out whole. Read fills both in one pass, so they must be changed
 * together.
 */
namespace Courtlark.Client;

/// <summary>A row of DirectPurchase: a product, its price and its limits.</summary>
public sealed class DirectPurchaseInfo
{
    public uint id;
    public uint type;
    public string? award;
    public uint price;
    public string? name;
    public string? desc;

    /// <summary>The product's id at the payment service.</summary>
    public string? pid;
    public uint buyLimit;
    public uint dayBuyLimit;
    public string? pic;

    /// <summary>Counts by goods id.</summary>
    public OrderedDictionary<uint, uint> goodsShow = [];
    public long startTime;
    public long endTime;
    public uint disappear;
    public string? channels;
    public string? pid_overseas;
    public string? dollar;
}

/// <summary>The products that are bought with real money.</summary>
public sealed class DirectPurchaseConfig : ConfigBase
{
    /// <summary>
    /// Holds the first row of each id, so it can be shorter than rechargesList: ids 5, 5, 8 give
    /// two entries here and three there.
    /// </summary>
    public OrderedDictionary<uint, DirectPurchaseInfo> recharges = [];

    /// <summary>Every row, repeated ids too, alone in a list under its number from 0.</summary>
    public OrderedDictionary<uint, List<DirectPurchaseInfo>> rechargesList = [];

    public DirectPurchaseConfig() => RegisterTable("DirectPurchase", Read, TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    void Read(TableRow row)
    {
        // dollar has three outcomes: null if the row has no such column, "0" if the column gives
        // no text, and otherwise the text itself.
        var product = new DirectPurchaseInfo
        {
            id = row.UInt("id"),
            type = row.UInt("type"),
            award = row.TextOrNull("awards"),
            price = row.UInt("price"),
            name = row.TextOrNull("name"),
            desc = row.TextOrNull("desc"),
            pid = row.TextOrNull("pid"),
            buyLimit = row.UInt("buyLimit"),
            dayBuyLimit = row.UInt("dayBuyLimit"),
            pic = row.NonEmptyText("pic"),
            startTime = row.Time("startTime"),
            endTime = row.Time("endTime"),
            disappear = row.UInt("disappear"),
            channels = row.NonEmptyText("channels"),
            pid_overseas = row.TextOrNull("pid_overseas"),
            dollar = row.Has("dollar") ? row.NonEmptyText("dollar") ?? "0" : null,
        };
        // A cell such as 101_2|205_1 becomes 101 to 2 and 205 to 1; without text the loop does not
        // run. Add throws if one cell names the same goods twice, and that happens before the
        // product is stored in either dictionary.
        foreach (var entry in row.NonEmptyText("goodsShow")?.Split('|') ?? [])
        {
            var (goods, count) = TableCells.UIntPair(entry, '_');
            product.goodsShow.Add(goods, count);
        }
        recharges.TryAdd(product.id, product);
        // The count before adding is the next free number, which gives 0, 1, 2 without gaps as
        // long as nothing is removed.
        rechargesList.Add((uint)rechargesList.Count, [product]);
    }

    public DirectPurchaseInfo? GetDirectPurchaseInfoByID(uint id) => recharges.FindOrWarn(id, "【配置问题】没有找到id : {0}对应的数据, 配置文件[DirectPurchase]");

    public OrderedDictionary<uint, List<DirectPurchaseInfo>> GetDirectPurchaseConfig() => Checked(rechargesList);

    public LuaTable? GetDirectGiftPackgeConfig() => TableExport.ToLuaArray(recharges.Values);
}
