namespace Courtlark.Client;

/// <summary>A row of FineOperatingStore: goods and their price.</summary>
public sealed class FineOperatingStoreConfig
{
    public uint id;
    public uint goodsid;
    public uint num;
    public uint consume_type;
    public uint price;
    public uint ori_price;

    /// <summary>The result in <see cref="ActiveConfig"/> that makes the offer.</summary>
    public uint event_result_id;
}

/// <summary>The goods of the operating activities' store.</summary>
public sealed class FineOperatingConfig : ConfigBase
{
    public OrderedDictionary<uint, FineOperatingStoreConfig> fineOperatingStoreDic = [];

    public FineOperatingConfig() => RegisterTable("FineOperatingStore", Read, TableOptions.EmptyLines | TableOptions.MayBeEmpty);

    void Read(TableRow row) => fineOperatingStoreDic[row.UInt("id")] = new()
    {
        id = row.UInt("id"),
        goodsid = row.UInt("goodsid"),
        num = row.UInt("num"),
        consume_type = row.UInt("consume_type"),
        price = row.UInt("price"),
        ori_price = row.UInt("ori_price"),
        event_result_id = row.UInt("event_result_id"),
    };

    public FineOperatingStoreConfig? GetFineOperatingStoreConfigById(uint id) => fineOperatingStoreDic.Find(id);
}
