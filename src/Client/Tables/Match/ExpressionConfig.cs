namespace Courtlark.Client;

/// <summary>A row of Expression: an emote, with its picture and price.</summary>
public sealed class ExpressionData
{
    public int ID;
    public int AlternativeType;
    public int recvType;
    public string? Desc;
    public int CD;
    public uint GoodsID;
    public int present;
    public string? Atlas;
    public string? SpriteName;
    public uint Frame;

    public LuaTable ToLuaTable() => LuaTool.GetLuaTable(this)!;
}

/// <summary>The emotes that players send during a match.</summary>
public sealed class ExpressionConfig : ConfigBase
{
    public OrderedDictionary<int, ExpressionData> configs = [];

    public ExpressionConfig() => RegisterTable("Expression", Read, TableOptions.NoSurplusCells);

    void Read(TableRow row)
    {
        var emote = new ExpressionData
        {
            ID = row.Int("ID"),
            AlternativeType = row.Int("AlternativeType"),
            recvType = row.Int("RecvType"),
            Desc = row.TextOrNull("Desc"),
            CD = row.Int("CD"),
            GoodsID = row.UInt("GoodsID"),
            present = row.Int("present"),
            Frame = row.UInt("Frame"),
        };
        if (row.List("Resources", '@') is [var atlas, var sprite, ..])
            (emote.Atlas, emote.SpriteName) = (atlas, sprite);
        configs.Add(row.Int("ID"), emote);
    }

    public ExpressionData? GetConfig(int ID) => configs.Find(ID);

    public OrderedDictionary<int, ExpressionData> GetAll() => configs;
}
