namespace Courtlark.Client;

/// <summary>A row of QualityAttrCor: a quality of a role.</summary>
public sealed class QualityAttrCor
{
    public int roleId;
    public int quality;
    public int symbol;
    public OrderedDictionary<uint, uint> consume = [];
    public float factor;
}

/// <summary>What each quality of a role costs, and its factor on the attributes. Not registered: no screen shows it.</summary>
public sealed class QualityAttrCorConfig : ConfigBase
{
    public List<QualityAttrCor> attrData = [];

    public QualityAttrCorConfig() => RegisterTable("QualityAttrCor", row => attrData.Add(new()
    {
        roleId = row.Int("ID"),
        quality = row.Int("quality"),
        symbol = row.Int("symbol"),
        consume = row.Amounts("consume"),
        factor = row.Float("factor"),
    }), TableOptions.Xml);

    public OrderedDictionary<uint, uint>? GetConsume(uint roleId, uint quality) => Find(roleId, quality)?.consume;
    public float GetFactor(uint roleId, uint quality) => Find(roleId, quality)?.factor ?? 1;

    QualityAttrCor? Find(uint roleId, uint quality) => Checked(attrData).Find(step => step.roleId == roleId && step.quality == quality);
}
