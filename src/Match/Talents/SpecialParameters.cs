namespace Courtlark.Match;

/// <summary>The two lists of special parameters of a talent's row: what it changes, by how much. Each is fetched on first use and kept.</summary>
public struct SpecialParameters
{
    OrderedDictionary<uint, SkillSpec>? first;
    OrderedDictionary<uint, SkillSpec>? second;

    /// <param name="index">0 for the first list, any other for the second; only 1 fetches that.</param>
    public SkillSpec? Find(SkillSpecParam param, uint talentId, int index) =>
        List(talentId, index) is { } list && list.TryGetValue((uint)param, out var spec) ? spec : null;

    public OrderedDictionary<uint, SkillSpec>? List(uint talentId, int index) => index switch
    {
        0 => first ??= Fetch(talentId, 0),
        1 => second ??= Fetch(talentId, 1),
        _ => second,
    };

    static OrderedDictionary<uint, SkillSpec>? Fetch(uint talentId, int index) =>
        ConfigManager.Instance.GetConfig<TalentConfig>().GetTalentSpecialAttr(talentId, index);
}
