/*
 * Loads the DiscountTicket rows into addDiscountDic, which keeps a list of tickets per goods id
 * because the same goods can have several. GetDIscountData then picks a single ticket from such a
 * list. The table may be empty, and the dictionary then stays empty too.
 */
namespace Courtlark.Client;

/// <summary>A row of DiscountTicket: a discount ticket and where it counts.</summary>
public sealed class DiscountData
{
    public uint ticket_id;
    public uint goods_id;
    public int ticket_type;
    public List<int> store_id = [];
    public List<int> discount_goods = [];
    public uint discount;
    public int reduce_spend;
    /// <summary>Seconds since 1970, 0 for no end.</summary>
    public long end_time;
    public int condition_id;
    public int condition_value;
}

/// <summary>The discount tickets of each goods id.</summary>
public sealed class DiscountConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, List<DiscountData>> addDiscountDic = [];

    public DiscountConfig() => RegisterTable("DiscountTicket", row => addDiscountDic.AddToList(row.UInt("goods_id"), new()
    {
        ticket_id = row.UInt("ticket_id"),
        goods_id = row.UInt("goods_id"),
        ticket_type = row.Int("ticket_type"),
        store_id = row.Ints("store_id", '&', parsedOnly: true),
        discount_goods = row.Ints("discount_goods", '&', parsedOnly: true),
        discount = row.UInt("discount"),
        reduce_spend = row.Int("reduce_spend"),
        end_time = row.Time("end_time"),
        condition_id = row.Int("condition_id"),
        condition_value = row.Int("condition_value"),
    }), TableOptions.MayBeEmpty);

    /// <summary>
    /// Takes the first ticket in the list of the goods, or null when Find yields no list. Neither
    /// end_time nor the condition is tested here, so a caller has to weigh them itself.
    /// </summary>
    public DiscountData? GetDIscountData(uint goodsID)
    {
        CheckState();
        return addDiscountDic.Find(goodsID)?[0];
    }

    public long parseTime(string stime) => TableCell.Time(stime);
}
