namespace Courtlark.Client;

/// <summary>A row of BadgeSlot: a slot of a role's badge book: its colour, its place on the board and what unlocks it.</summary>
public sealed class BadgeSlotBaseConfig
{
    public uint id;
    public string? name;
    public BadgeCG category;
    public uint requireLevel;
    public float layoutPosx;
    public float layoutPosy;
    public uint unlockCostGoodsId;
    public uint unlockCostGoodsNum;
}

/// <summary>A row of BadgeTuijian: a named set of recommended badges.</summary>
public sealed class BadgeTuijianConfig
{
    public uint tuijian_id;
    public string? name;
}

/// <summary>The slots of a badge book, and the names of the recommended sets.</summary>
public sealed class BadgeSlotConfig : ConfigBase
{
    public OrderedDictionary<uint, BadgeSlotBaseConfig> configs = [];
    public OrderedDictionary<uint, BadgeTuijianConfig> tuijianConfigs = [];

    public BadgeSlotConfig()
    {
        RegisterTable("BadgeSlot", row => configs[row.UInt("id")] = new()
        {
            id = row.UInt("id"),
            name = row.TextOrNull("name"),
            category = (BadgeCG)row.Int("category"),
            requireLevel = row.UInt("requireLevel"),
            layoutPosx = row.Float("layoutPosX"),
            layoutPosy = row.Float("layoutPosY"),
            unlockCostGoodsId = row.UInt("unlockCostGoodsID"),
            unlockCostGoodsNum = row.UInt("unlockCostGoodsNum"),
        }, TableOptions.CommentedKept | TableOptions.NoSurplusCells);
        RegisterTable("BadgeTuijian", row => tuijianConfigs[row.UInt("id")] = new() { tuijian_id = row.UInt("id"), name = row.TextOrNull("name") },
            TableOptions.LineFeeds | TableOptions.MayBeEmpty);
    }

    public BadgeSlotBaseConfig? GetConfig(uint slotId) => Checked(configs).Find(slotId);
    public OrderedDictionary<uint, BadgeSlotBaseConfig> GetAllConfigs() => Checked(configs);

    public LuaTable? GetBadgeTuijianConfig()
    {
        Log.Info($"GetBadgeTuijianConfig:{tuijianConfigs.Count}");
        return TableExport.ToLuaArray(tuijianConfigs.Values);
    }
}
