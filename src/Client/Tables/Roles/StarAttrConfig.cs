namespace Courtlark.Client;

/// <summary>A row of StarAttr: a star of a role.</summary>
public sealed class StarAttr
{
    public int id;
    public int star;
    public OrderedDictionary<uint, uint> consume = [];
    public OrderedDictionary<uint, uint> attrs = [];

    public uint GetAttrValue(uint id) => attrs.GetValueOrDefault(id);
}

/// <summary>What each star of a role costs and grants. Not registered: no screen shows it.</summary>
public sealed class StarAttrConfig : ConfigBase
{
    public List<StarAttr> starAttrData = [];

    public StarAttrConfig() => RegisterTable("StarAttr", row =>
    {
        var step = new StarAttr { id = row.Int("ID"), star = row.Int("star"), consume = row.Amounts("consume") };
        foreach (var (attr, value) in row.List("attrs", '&').Select(piece => TableCells.Halves(piece)))
            step.attrs.Add(row.ToUInt(attr), row.ToUInt(value));
        starAttrData.Add(step);
    }, TableOptions.Xml);

    public StarAttr? GetStarAttr(uint id, uint star) => starAttrData.Find(step => step.id == id && step.star == star);
    public OrderedDictionary<uint, uint>? GetAttr(uint id, uint star) => GetStarAttr(id, star)?.attrs;
}
