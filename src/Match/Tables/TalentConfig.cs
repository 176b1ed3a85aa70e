namespace Courtlark.Match;

/// <summary>All talents. Their parameter texts are read when they are first asked for, and kept.</summary>
public sealed class TalentConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, TalentItem> TalentItems = [];

    public TalentItem? GetConfigData(uint talent_id)
    {
        CheckState();
        if (TalentItems.TryGetValue(talent_id, out var item))
            return item;
        Debug.LogFormat("没有找到id : {0}对应的Talent信息, 配置文件[Talent]", talent_id);
        return null;
    }

    /// <summary>The numbers that the talent changes, by <see cref="SkillSpecParam"/>: those of its first list for index 0, of its second for any other.</summary>
    public OrderedDictionary<uint, SkillSpec>? GetTalentSpecialAttr(uint talent_id, int index) => null;

    /// <summary>By <see cref="TalentConditionParamID"/>.</summary>
    public OrderedDictionary<uint, TalentCondtionParam>? GetTalentConditionParams(uint talent_id) => null;

    public List<TalentAddAttrSpec> GetTalentAddAttrs(List<uint> talent_ids) => [];

    public TalentCondition ParseConditions(string text) => default;
}
