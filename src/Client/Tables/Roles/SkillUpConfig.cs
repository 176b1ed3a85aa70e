namespace Courtlark.Client;

/// <summary>A row of SkillUp: an upgrade of a skill, its costs and its bonuses.</summary>
public struct SkillUpData
{
    public short level;
    public List<SkillUpConsume> consume;
    public List<SkillUpConsume> addn_attr;
}

/// <summary>What an upgrade of a skill takes or adds: an id of goods or of an attribute, and an amount.</summary>
public struct SkillUpConsume
{
    public uint key;
    public uint value;
}

/// <summary>
/// What each upgrade of a skill costs and adds, for the hall's scripts. The look-ups take "level" as the position among a skill's steps, from 1.
/// </summary>
public sealed class SkillUpConfig : ConfigBase
{
    public OrderedDictionary<int, List<SkillUpData>> skillUpSmallDic = [];

    /// <summary>A row that ends before its "id" cell belongs to the skill of the row above.</summary>
    int? skillBeingRead;

    public SkillUpConfig() => RegisterTable("SkillUp", ReadStep, TableOptions.LineFeeds | TableOptions.MayBeEmpty | TableOptions.NoSwitch, SortSteps);

    public OrderedDictionary<uint, uint>? GetSkillConsume(int id, int level) => Sum(FindStep(id, level)?.consume);
    public OrderedDictionary<uint, uint>? GetSkillAttr(int id, int level) => Sum(FindStep(id, level)?.addn_attr);

    public OrderedDictionary<string, uint>? GetSkillAttrSymbol(int id, int level) => GetSkillAttr(id, level) is { } amounts
        ? new(amounts.Select(attr => KeyValuePair.Create(GameSystem.Instance.AttrNameConfigData.GetAttrSymbol(attr.Key), attr.Value)))
        : null;

    SkillUpData? FindStep(int id, int level) =>
        Checked(skillUpSmallDic).TryGetValue(id, out var steps) && level >= 1 && level <= steps.Count ? steps[level - 1] : null;

    static OrderedDictionary<uint, uint>? Sum(List<SkillUpConsume>? pairs)
    {
        if (pairs == null)
            return null;
        OrderedDictionary<uint, uint> amounts = [];
        foreach (var pair in pairs)
            amounts.AddTo(pair.key, pair.value);
        return amounts;
    }

    void ReadStep(TableRow row)
    {
        List<SkillUpConsume> Pairs(string title) =>
            [.. row.TwoPartItems(title).Select(pair => new SkillUpConsume { key = row.ToUInt(pair.Key), value = row.ToUInt(pair.Value) })];

        if (row.Has("id") || skillBeingRead == null)
            skillBeingRead = row.Required.Int("id");
        skillUpSmallDic.AddToList(skillBeingRead.Value, new() { level = row.Short("level"), consume = Pairs("consume"), addn_attr = Pairs("addn_attr") });
    }

    void SortSteps()
    {
        foreach (var steps in skillUpSmallDic.Values)
            steps.Sort((a, b) => a.level.CompareTo(b.level));
    }
}
