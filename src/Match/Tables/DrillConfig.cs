namespace Courtlark.Match;

/// <summary>A training class of a vocation, that is, a position.</summary>
public sealed class DrillAddClass
{
    public uint vocation;
    public uint class_id;
    public uint needpoint;
    public uint addvalue;
    public uint scale;
    public string? return_count;
    public string? return_desc;
    public uint add_class_point;
    /// <summary>Item id to count.</summary>
    public OrderedDictionary<uint, uint> items = [];
    public OrderedDictionary<uint, uint> get_items = [];
}

/// <summary>A property that a vocation can train, and the attribute that it raises.</summary>
public sealed class DrillClassMax
{
    public uint vocation;
    /// <summary>From 1.</summary>
    public uint prop_id;
    public uint prop_enabled;
    /// <summary>By class, from 1.</summary>
    public OrderedDictionary<uint, uint> prop_value = [];
    public uint attr_id;
}

public sealed class DrillConfig : ConfigBase
{
    /// <summary>Vocation, class.</summary>
    public readonly OrderedDictionary<uint, OrderedDictionary<uint, DrillAddClass>> addClassDic = [];
    /// <summary>Vocation, property.</summary>
    public readonly OrderedDictionary<uint, OrderedDictionary<uint, DrillClassMax>> classMaxDic = [];

    public OrderedDictionary<uint, DrillAddClass>? GetDrillAddClass(uint vocation) => addClassDic.Find(vocation);

    public OrderedDictionary<uint, DrillClassMax>? GetDrillClassMaxDic(uint vocation) => classMaxDic.Find(vocation);
}
