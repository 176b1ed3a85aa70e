namespace Courtlark.Match;

/// <summary>How an attribute counts in a match.</summary>
public enum AttributeType : byte
{
    NONE = 0,
    BASIC = 1,
    HEDGING = 2,
    HEDGINGLEVEL = 3,
    HEDGINGMULT = 4,
    SKILLADDITIONAL = 5,
    OTHER = 10,
}

/// <summary>A row of AttrName: one attribute. Tables write its id, the match reads it by its symbol.</summary>
public sealed class AttrNameData
{
    public uint id;
    public AttributeType type;
    public string symbol = "";
    public string? name;
    public uint display;
    public List<uint> recommend = [];
    /// <summary>1 when the role's talent value scales it.</summary>
    public uint is_factor;
    public Number fc_weight;
}

/// <summary>The names and kinds of the attributes that a role can have.</summary>
public sealed class AttrNameConfig : ConfigBase
{
    public readonly List<AttrNameData> AttrNameDatas = [];
    public readonly OrderedDictionary<string, AttrNameData> AttrNameMap = [];

    /// <summary>Two attributes with one symbol are both listed; the symbol means the first.</summary>
    public AttrNameConfig() => RegisterTable("AttrName", row =>
    {
        var data = new AttrNameData
        {
            id = row.UInt("ID"),
            type = (AttributeType)row.Byte("type"),
            symbol = row.Required.Text("symbol"),
            name = row.TextOrNull("name"),
            display = row.UInt("display"),
            recommend = row.UInts("recommond", '&'),
            is_factor = row.UInt("is_factor"),
            fc_weight = row.Number("fc_weight"),
        };
        AttrNameDatas.Add(data);
        AttrNameMap.TryAdd(data.symbol, data);
    }, TableOptions.MayBeEmpty);

    public string? GetAttrName(string? symbol)
    {
        CheckState();
        return AttrNameMap.Find(symbol ?? "", "[AttrName]配置文件错误， symbol: {0} 不存在")?.name;
    }

    public string? GetAttrName(uint id)
        => Find(id, "[AttrName]配置文件错误, id:{0} 不存在") is { } data ? data.name : "";

    public string? GetAttrNameById(uint id) => GetAttrName(id);

    public bool IsFactor(uint id) => Find(id, "[AttrName]配置文件错误， id:{0} 不存在")?.is_factor == 1;

    public string GetAttrSymbol(uint id) => Find(id, "[AttrName]配置文件错误， id:{0} 不存在")?.symbol ?? "";

    public bool IsRecommend(uint id, uint position)
        => Find(id, "[AttrName]配置文件错误， id:{0} 不存在")?.recommend.Contains(position) ?? false;

    public AttrNameData? GetAttrData(string? symbol)
    {
        CheckState();
        return AttrNameMap.Find(symbol ?? "", "[AttrName]配置文件错误， {0} 不存在");
    }

    public AttributeType GetTypeBySymbol(string? symbol) => GetAttrData(symbol)?.type ?? AttributeType.NONE;

    public bool isHide(uint id)
        => (Find(id, "[AttrName]配置文件错误， skillID:{0} 不存在")?.display ?? 0) == 0;

    public AttrNameData? GetAttrNameDataById(uint id) => Find(id, "[AttrName]配置文件错误， AttrNameID:{0} 不存在");

    AttrNameData? Find(uint id, string missing)
    {
        CheckState();
        foreach (var data in AttrNameDatas)
            if (data.id == id)
                return data;
        Debug.LogErrorFormat(missing, id);
        return null;
    }
}
