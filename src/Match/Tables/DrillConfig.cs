namespace Courtlark.Match;

/// <summary>A row of DrillAddClass: a training class of a vocation, that is, a position.</summary>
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

/// <summary>A row of DrillClassMax: a property that a vocation can train, and the attribute that it raises.</summary>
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

/// <summary>The training of each position, and the attributes that it raises for all roles of the position.</summary>
public sealed class DrillConfig : ConfigBase
{
    /// <summary>Vocation, class.</summary>
    public readonly OrderedDictionary<uint, OrderedDictionary<uint, DrillAddClass>> addClassDic = [];
    /// <summary>Vocation, property.</summary>
    public readonly OrderedDictionary<uint, OrderedDictionary<uint, DrillClassMax>> classMaxDic = [];

    public DrillConfig()
    {
        const TableOptions Options = TableOptions.EmptyLines | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty;
        RegisterTable("DrillAddClass", row =>
        {
            var drill = new DrillAddClass
            {
                vocation = row.UInt("vocation"),
                class_id = row.UInt("class_id"),
                needpoint = row.UInt("needpoint"),
                addvalue = row.UInt("addvalue"),
                scale = row.UInt("scale"),
                return_count = row.TextOrNull("return_count"),
                return_desc = row.TextOrNull("return_desc"),
                add_class_point = row.UInt("add_class_point"),
            };
            foreach (var (item, count) in row.TwoPartItems("items"))
                drill.items.Add(TableCell.UInt(item), TableCell.UInt(count));
            foreach (var (item, count) in row.TwoPartItems("awards"))
                drill.get_items.Add(TableCell.UInt(item), TableCell.UInt(count));
            addClassDic.AddToMap(drill.vocation, drill.class_id, drill);
        }, Options);
        RegisterTable("DrillClassMax", row =>
        {
            var property = new DrillClassMax
            {
                vocation = row.UInt("vocation"),
                prop_id = row.UInt("prop_id"),
                prop_enabled = row.UInt("prop_enabled"),
                attr_id = row.UInt("attr_id"),
            };
            foreach (var (i, value) in row.Strict.UInts("prop_value", '&', parsedOnly: true).Index())
                property.prop_value.Add((uint)i + 1, value);
            classMaxDic.AddToMap(property.vocation, property.prop_id, property);
        }, Options);
    }

    public OrderedDictionary<uint, DrillAddClass>? GetDrillAddClass(uint vocation) => addClassDic.Find(vocation);

    public OrderedDictionary<uint, DrillClassMax>? GetDrillClassMaxDic(uint vocation) => classMaxDic.Find(vocation);
}
