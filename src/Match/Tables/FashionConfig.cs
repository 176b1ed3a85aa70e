namespace Courtlark.Match;

/// <summary>The outfits, their sets and what they add to a role.</summary>
public sealed class FashionConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, FashionItem> configs = [];
    public readonly OrderedDictionary<uint, HidePart> mapHideParts = [];
    public readonly OrderedDictionary<uint, FashionAttr> fashionAttrs = [];
    public readonly OrderedDictionary<uint, FashionData> fashionDatas = [];
    public readonly OrderedDictionary<uint, FashionForeverData> fashionForeverDatas = [];
    /// <summary>The outfits of each combination.</summary>
    public readonly OrderedDictionary<uint, List<uint>> fashionCombination = [];
    /// <summary>The combinations of each collection.</summary>
    public readonly OrderedDictionary<uint, List<uint>> fashionCombinationBeforeCollection = [];
    public readonly OrderedDictionary<uint, FashionCombinationData> fashionCombinationConfig = [];
    public readonly OrderedDictionary<uint, FashionCollectionData> FashionCollectionConfig = [];
    public readonly OrderedDictionary<uint, FashionImprovePlaneData> FashionImprovePlaneConfig = [];
    public readonly OrderedDictionary<uint, FashionImproveAttRangeData> FashionImproveAttRangeConfig = [];

    public FashionItem? GetConfig(uint fashion_id)
        => Find(configs, fashion_id, "【配置问题】[Fashion]配置文件错误, fashion_id : {0} 不存在");

    public FashionAttr? GetFashionAttr(uint attr_id)
        => Find(fashionAttrs, attr_id, "【配置问题】[FashionAttr]配置文件错误, attr_id  : {0} 不存在");

    public FashionData? GetFashionData(uint fashion_id)
        => Find(fashionDatas, fashion_id, "【配置问题】[FashionData]配置文件错误, fashion_id : {0} 不存在");

    /// <summary>The body part behind a hide id; head and hand, 50 and 51, are no parts of their own.</summary>
    public HidePart? MappingPart(uint hide_id)
    {
        const string Missing = "【配置问题】[BoneMapping]配置文件错误, hide_id : {0} 不存在";
        if (hide_id is not (0 or 50 or 51))
            return Find(mapHideParts, hide_id, Missing);
        CheckState();
        return mapHideParts.Find(hide_id);
    }

    public FashionAttr GetRandomFashionAttr()
    {
        CheckState();
        var last = System.Random.Shared.Next(1, fashionAttrs.Count);
        return fashionAttrs.GetAt(last - 1).Value;
    }

    public bool IsBelongRole(uint fashion_id, uint role_id)
    {
        if (GetConfig(fashion_id) is { } item)
            return item.belongRoles.Exists(role => role == (long)role_id);
        Debug.LogWarningFormat("【配置问题】没有对应的 fashion, id -->{0}", fashion_id);
        return false;
    }

    public List<int>? GetBelongRoles(uint fashion_id) => GetConfig(fashion_id)?.belongRoles;

    /// <summary>The name of a body type.</summary>
    public string GetShap(uint shap_id) => shap_id switch
    {
        3 => "Girlbody1",
        2 => "Manbody2",
        _ => "Manbody1",
    };

    public FashionForeverData? GetForeverData(uint fashion_id)
        => Find(fashionForeverDatas, fashion_id, "【配置问题】[FashionForeverData]配置文件错误, fashion_id : {0} 不存在");

    public FashionImprovePlaneData? GetFashionImprovePlaneData(uint id)
        => Find(FashionImprovePlaneConfig, id, "【配置问题】[FashionImprovePlane]配置文件错误, id : {0} 不存在");

    public FashionImproveAttRangeData? GetFashionImproveAttRangeData(uint id)
        => Find(FashionImproveAttRangeConfig, id, "【配置问题】[FashionImproveAttRange]配置文件错误, id : {0} 不存在");

    public OrderedDictionary<uint, FashionForeverData> GetForeverData() => fashionForeverDatas;

    public OrderedDictionary<uint, FashionCombinationData> GetFahionCombinationConfig() => fashionCombinationConfig;

    public OrderedDictionary<uint, FashionCollectionData> GetFahionCollectionConfig() => FashionCollectionConfig;

    public OrderedDictionary<uint, List<uint>> GetFahionCollectionList() => fashionCombinationBeforeCollection;

    public OrderedDictionary<uint, List<uint>> GetFahionCombinationList() => fashionCombination;

    public OrderedDictionary<uint, FashionImproveAttRangeData> GetFashionImproveAttRangeConfig() => FashionImproveAttRangeConfig;

    TRow? Find<TRow>(OrderedDictionary<uint, TRow> rows, uint id, string missing) where TRow : class
    {
        CheckState();
        return rows.Find(id, missing);
    }
}
