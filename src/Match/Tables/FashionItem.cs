namespace Courtlark.Match;

/// <summary>A row of Fashion: a worn item, how it looks on each body, who may wear it and what it is worth.</summary>
public sealed class FashionItem
{
    public uint fashion_id;
    public uint scream_point;
    public uint combat_point;
    public uint wins_point;
    public uint gold;
    public uint awardPack;
    public uint awardPercent;
    public List<uint>? complexionPoint;
    public string? complexionType;
    /// <summary>By body type name.</summary>
    public OrderedDictionary<string, FashionMatch> fashion_matchs = [];
    public List<int> belongRoles = [];
    /// <summary>Point name, then body type name.</summary>
    public OrderedDictionary<string, OrderedDictionary<string, string>> pointsFashion = [];
    public uint combinationID;
    public uint favoriteValue;
    /// <summary>Not 0 when it changes during a match, see <see cref="FashionDeformationConfig"/>.</summary>
    public uint deformation;
    public uint forevercost;
}

/// <summary>How a worn item looks on one type of body.</summary>
public sealed class FashionMatch
{
    public string body_type = "";
    public string shape_id = "";
    /// <summary>The body parts that it covers, see <see cref="FashionConfig.MappingPart"/>.</summary>
    public List<uint> hide_id = [];
}

/// <summary>A row of BoneMapping: a part of the body that an outfit can cover.</summary>
public sealed class HidePart
{
    public uint hide_id;
    public string part_id = "";
}

/// <summary>A row of FashionAttr: an attribute that an outfit can add.</summary>
public sealed class FashionAttr
{
    public uint attr_id;
    public uint player_attr_id;
    public uint player_attr_num;
}

/// <summary>A row of FashionData: what an outfit adds to a role, and what it costs to change that.</summary>
public sealed class FashionData
{
    public uint fashion_id;
    public uint reset_id;
    public uint reset_num;
    public string add_attrs = "";
    /// <summary>By attribute id.</summary>
    public OrderedDictionary<uint, uint> attrs = [];
    public string? extra_att;
    public string? refresh_cost;
    public string? improve_plan;
    public string? change_bechanged;
    public string? change_time;
    public string? change_cost;

    /// <summary>Reads <see cref="attrs"/> from <see cref="add_attrs"/>.</summary>
    public void SplitAttrs() => attrs = TableCells.UIntMap(add_attrs);
}

/// <summary>A row of FashionCombination: outfits that belong together.</summary>
public sealed class FashionCombinationData
{
    public uint ID;
    public string? name;
    public string? iconPath;
    public uint collectionID;
    public uint frame;
    public List<uint> bodyInfo = [];
    public int tipSwitch;
}

/// <summary>A row of FashionCollection: a collection of outfits that belong together, and its awards.</summary>
public sealed class FashionCollectionData
{
    public uint ID;
    public string? name;
    public string? iconPath;
    public string? awards;
    public string? awardsIcon;
    public string? backdrop;
}

/// <summary>A row of FashionForever: what it takes to keep an outfit for good.</summary>
public sealed class FashionForeverData
{
    public uint id;
    public uint goods1;
    public uint num1;
    public uint goods2;
    public uint num2;
    public uint goods3;
    public uint num3;
    public uint goods4;
    public uint num4;
}

/// <summary>A row of FashionImprovePlane: how an outfit can be improved, and for how much.</summary>
public sealed class FashionImprovePlaneData
{
    public uint id;
    public uint plan_type;
    public string? cost;
    public string? att_range;
    public string? range1;
    public string? range2;
    public string? range3;
    public string? range4;
    public string? range5;
    public string? range6;
    public string? range7;
    public string? range8;
    public string? range9;
    public string? range10;
}

/// <summary>A row of FashionImproveAttRange: an attribute that an improvement may bring, and how much of it.</summary>
public sealed class FashionImproveAttRangeData
{
    public uint id;
    public uint attid;
    public uint num_range;
    public uint add_num;
}
