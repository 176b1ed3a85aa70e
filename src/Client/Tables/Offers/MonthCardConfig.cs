namespace Courtlark.Client;

/// <summary>A row of MonthCard: a card that is bought for a month, its price and its days.</summary>
public sealed class MonthCardData
{
    public uint card_id;
    public uint card_price;
    public uint continueDay;
    public uint coupons;
    public string? payback;
}

/// <summary>The cards that are bought for a month and pay back day by day.</summary>
public sealed class MonthCardConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, List<MonthCardData>> addMonthCardDic = [];

    public MonthCardConfig() => RegisterTable("MonthCard", row => addMonthCardDic.AddToList(row.UInt("id"), new()
    {
        card_id = row.UInt("id"),
        card_price = row.UInt("price"),
        continueDay = row.UInt("continue_day"),
        coupons = row.UInt("coupons"),
        payback = row.TextOrNull("payback"),
    }), TableOptions.MayBeEmpty);

    public MonthCardData? GetMonthCardData(uint card_id)
    {
        CheckState();
        return addMonthCardDic.Find(card_id)?[0];
    }
}
