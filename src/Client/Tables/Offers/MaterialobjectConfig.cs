namespace Courtlark.Client;

/// <summary>A row of Materialobject: goods that are a real thing, with their description and pictures.</summary>
public sealed class MaterialobjectData
{
    public uint ID;
    public string? Desc;
    public string[] spriteAtlas = [];

    /// <summary>One for each atlas.</summary>
    public string[] spriteName = [];
}

/// <summary>Descriptions and pictures of goods that are real things.</summary>
public sealed class MaterialobjectConfig : ConfigBase
{
    public OrderedDictionary<uint, MaterialobjectData> Data = [];

    public MaterialobjectConfig() => RegisterTable("Materialobject", Read, TableOptions.MayBeEmpty);

    void Read(TableRow row)
    {
        var goods = new MaterialobjectData { ID = row.UInt("GoodsID"), Desc = row.TextOrNull("desc") };
        var icons = Array.ConvertAll(row.List("pic", ','), icon => TableCells.Halves(icon, '@'));
        goods.spriteAtlas = Array.ConvertAll(icons, icon => icon.First);
        goods.spriteName = Array.ConvertAll(icons, icon => icon.Second);
        Data.Add(row.UInt("GoodsID"), goods);
    }

    public MaterialobjectData? GetData(uint id) => Data.Find(id);
}
