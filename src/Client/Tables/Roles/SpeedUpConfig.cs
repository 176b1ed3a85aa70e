namespace Courtlark.Client;

/// <summary>A row of SpeedUp: goods that speed up a level-up.</summary>
public sealed class LevelUpData
{
    public uint ID;
    public string? Name;
    public string? Pic;
    public uint Level;
    public uint CostId;
    public uint Ratio;
}

/// <summary>A row of Buygift: a gift pack of skills.</summary>
public sealed class SkillBuyGiftData
{
    public uint ID;
    public string? Name;
    public string? Pic;

    /// <summary>Goods and how many.</summary>
    public OrderedDictionary<uint, uint> Show = [];
    public uint AwardPack;
    public string? Cost;
}

/// <summary>What speeds up a level-up, and the skill gift packs that can be bought.</summary>
public sealed class SpeedUpConfig : ConfigBase
{
    public OrderedDictionary<uint, LevelUpData> LevelUpDatas = [];

    /// <summary>By id.</summary>
    public OrderedDictionary<uint, SkillBuyGiftData> SkillBuyGiftDatasList = [];

    /// <summary>By position in the file, from 0; each list holds one pack.</summary>
    public OrderedDictionary<int, List<SkillBuyGiftData>> SkillBuyGiftDatas = [];

    public SpeedUpConfig()
    {
        const TableOptions options = TableOptions.LineFeeds | TableOptions.MayBeEmpty;
        RegisterTable("SpeedUp", row => LevelUpDatas[row.UInt("id")] = new()
        {
            ID = row.UInt("id"),
            Name = row.TextOrNull("name"),
            Pic = row.TextOrNull("pic"),
            Level = row.UInt("level"),
            CostId = row.UInt("cost_id"),
            Ratio = row.UInt("ratio"),
        }, options);
        RegisterTable("Buygift", ReadGift, options);
    }

    public LuaTable? GetLevelUpConfig() => TableExport.ToLuaArray(LevelUpDatas.Values);
    public LuaTable? GetSkillBuyGiftListConfig() => TableExport.ToLuaArray(SkillBuyGiftDatasList.Values);
    public OrderedDictionary<int, List<SkillBuyGiftData>> GetSkillBuyGiftConfig() => Checked(SkillBuyGiftDatas);

    void ReadGift(TableRow row)
    {
        var gift = new SkillBuyGiftData
        {
            ID = row.UInt("id"),
            Name = row.TextOrNull("name"),
            Pic = row.TextOrNull("pic"),
            AwardPack = row.UInt("award_pack"),
            Cost = row.TextOrNull("cost"),
        };
        foreach (var (goods, count) in row.List("show", '|').Select(piece => TableCells.Halves(piece, '_')))
            gift.Show.Add(row.ToUInt(goods), row.ToUInt(count));
        SkillBuyGiftDatasList.TryAdd(gift.ID, gift);
        SkillBuyGiftDatas.Add(SkillBuyGiftDatas.Count, [gift]);
    }
}
