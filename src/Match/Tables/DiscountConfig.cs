namespace Courtlark.Match;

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

    public DiscountData? GetDIscountData(uint goodsID)
    {
        CheckState();
        return addDiscountDic.Find(goodsID)?[0];
    }

    public long parseTime(string stime) => 0;
}
