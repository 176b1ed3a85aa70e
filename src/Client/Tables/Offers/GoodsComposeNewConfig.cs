namespace Courtlark.Client;

/// <summary>A row of GoodsCompose: what goods are made of.</summary>
public sealed class GoodsComposeBaseNewConfig
{
    public uint id;

    /// <summary>Counts by goods id, like the costs.</summary>
    public OrderedDictionary<uint, uint> needIDs = [];
    public uint packNum;
    public OrderedDictionary<uint, uint> costIDs = [];
}

/// <summary>Goods that are made from other goods.</summary>
public sealed class GoodsComposeNewConfig : ConfigBase
{
    public const string name = "GoodsCompose";

    public OrderedDictionary<uint, GoodsComposeBaseNewConfig> allConfig = [];

    public GoodsComposeNewConfig() => RegisterTable(name, Read, TableOptions.NoSurplusCells);

    void Read(TableRow row) => allConfig[row.UInt("dest")] = new()
    {
        id = row.UInt("dest"),
        needIDs = row.TextOrNull("src") is { } needs ? TableCells.UIntMap(needs) : [],
        costIDs = row.NonEmptyText("costing") is { } costs ? TableCells.UIntMap(costs) : [],
    };

    public GoodsComposeBaseNewConfig? GetBaseConfig(uint id) => allConfig.FindOrWarn(id, "【配置问题】没有找到id ：{0}对应的数据, 配置文件[GoodsCompose]");
}
