namespace Courtlark.Match;

/// <summary>What a role gains from outside, by attribute id, sorted by the kind of attribute because each kind counts in its own way.</summary>
public sealed class AttrSums
{
    public readonly OrderedDictionary<uint, uint> hedgeLevelAttrs = [];
    public readonly OrderedDictionary<uint, uint> multHedgeAttrs = [];
    public readonly OrderedDictionary<uint, uint> baseAttrs = [];
    public readonly OrderedDictionary<uint, uint> hedgeAttrs = [];
    public readonly OrderedDictionary<uint, uint> otherAttrs = [];
    public readonly OrderedDictionary<uint, uint> skillAdditionalAttrs = [];

    public OrderedDictionary<uint, uint>? this[AttributeType type] => type switch
    {
        AttributeType.BASIC => baseAttrs,
        AttributeType.HEDGING => hedgeAttrs,
        AttributeType.HEDGINGLEVEL => hedgeLevelAttrs,
        AttributeType.HEDGINGMULT => multHedgeAttrs,
        AttributeType.SKILLADDITIONAL => skillAdditionalAttrs,
        AttributeType.OTHER => otherAttrs,
        _ => null,
    };

    /// <summary>Attributes that the table does not know are dropped.</summary>
    public void Add(uint id, uint value)
    {
        if (ConfigManager.Instance.GetConfig<AttrNameConfig>().GetAttrNameDataById(id) is { } data)
            this[data.type]?.AddTo(id, value);
    }

    public void Add(IEnumerable<KeyValuePair<uint, uint>> attrs)
    {
        foreach (var (id, value) in attrs)
            Add(id, value);
    }
}
