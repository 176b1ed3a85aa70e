/*
 * Joins each row of the skill pool to its goods record and files the result twice, by skill id and
 * by position. Read does all the joining, so the two lookups only consult the dictionaries. A row
 * whose skill has no goods record is left out of both.
 */
namespace Courtlark.Client;

/// <summary>A row of EnergyChallengeSkillPool: a skill that can be had for the energy challenge.</summary>
public struct EnergyChallengeSkillData
{
    public int Id;
    public string? Name;
    public int MaxLevel;
    public int ApplyLevel;

    /// <summary>The positions that may use it.</summary>
    public HashSet<int> Jobs;
    public GoodsAttrConfig? GoodsAttr;
    public bool IsPassiveSkill;

    public readonly bool HasJob(int jobId) => Jobs.Contains(jobId);
}

/// <summary>The skills on offer in the energy challenge. It is read after the goods.</summary>
public sealed class EnergyChallengeSkillConfig : ConfigBase
{
    const string PASSIVE_SUB_CATEGORY = "2";

    readonly OrderedDictionary<int, EnergyChallengeSkillData> skills = [];
    readonly OrderedDictionary<int, List<EnergyChallengeSkillData>> skillsByPosition = [];

    public EnergyChallengeSkillConfig() => RegisterTable("EnergyChallengeSkillPool", Read, EnergyChallengeConfig.OPTIONS);

    void Read(TableRow row)
    {
        var skill = new EnergyChallengeSkillData
        {
            Id = row.Int("skill"),
            Name = row.TextOrNull("name"),
            MaxLevel = row.Int("max_level"),
            ApplyLevel = row.Int("apply_level"),
            Jobs = [.. row.Ints("position", '&', parsedOnly: true)],
        };
        // Both goods fields are filled before the skill is stored: it is a struct, so the
        // dictionaries hold copies that a later assignment to the local would not reach.
        skill.GoodsAttr = GameSystem.Instance.GoodsConfigData.GetgoodsAttrConfig((uint)skill.Id);
        if (skill.GoodsAttr == null)
            return;
        skill.IsPassiveSkill = skill.GoodsAttr.sub_category == PASSIVE_SUB_CATEGORY;
        skills.TryAdd(skill.Id, skill);
        // Jobs is a set, so a cell such as 1&1&2 files the skill once under 1 and once under 2.
        foreach (var position in skill.Jobs)
            skillsByPosition.AddToList(position, skill);
    }

    public EnergyChallengeSkillData? GetEnergyChallengeSkillData(int skillId) => skills.TryGetValue(skillId, out var skill) ? skill : null;

    public List<EnergyChallengeSkillData>? GetEnergyChallengeSkillDataListByJobId(int jobId) => skillsByPosition.Find(jobId);
}
