namespace Courtlark.Client;

/// <summary>A row of ResourceTips: a currency or resource, its icon and its description.</summary>
public sealed class ResourceTip
{
    public uint id;
    public string? icon;
    public string? des;
}

/// <summary>What each currency and resource is good for.</summary>
public sealed class ResouceTipsConfig : ConfigBase
{
    public OrderedDictionary<uint, ResourceTip> ResourceTipDic = [];

    /// <summary>One id for each row, repeated ones too.</summary>
    public List<uint> ResourceIdList = [];

    public ResouceTipsConfig() => RegisterTable("ResourceTips", Read, TableOptions.EmptyLines | TableOptions.NoSurplusCells | TableOptions.MayBeEmpty);

    void Read(TableRow row)
    {
        var tip = new ResourceTip { id = row.UInt("id"), icon = row.TextOrNull("icon"), des = row.TextOrNull("des") };
        ResourceTipDic[tip.id] = tip;
        ResourceIdList.Add(tip.id);
    }

    public ResourceTip? GetResourceTipsConfigByID(uint id) => ResourceTipDic.Find(id);

    public List<uint> GetResourceTipsId() => ResourceIdList;
}
