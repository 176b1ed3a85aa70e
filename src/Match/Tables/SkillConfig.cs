namespace Courtlark.Match;

/// <summary>All skills, with their actions, levels, slots, groups and effects.</summary>
public sealed class SkillConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, SkillAttr> skills = [];
    public readonly OrderedDictionary<uint, SkillSlot> slots = [];
    /// <summary>The active skills that everybody has, in file order.</summary>
    public readonly List<SkillAttr> basic_skills = [];
    public readonly OrderedDictionary<uint, SkillAction> actions = [];
    public readonly OrderedDictionary<uint, SkillEffectData> skillEffectItems = [];
    public readonly OrderedDictionary<uint, List<SkillGroupInfo>> skillGroupInfos = [];
    public readonly OrderedDictionary<uint, SkillSpecialPram> skillSpecialPram = [];

    public SkillAttr? GetSkill(uint skill_id)
    {
        CheckState();
        return skills.Find(skill_id, "【配置问题】[SkillAttr]配置文件错误, skill_id : {0} 不存在");
    }

    public SkillSlot? GetSlot(uint slot_id)
    {
        CheckState();
        return slots.Find(slot_id, "【配置问题】[SkillSlot]配置文件错误, slot_index : {0} 不存在");
    }

    public SkillSpecialPram? GetSkillSpecialInfoByID(uint id) => skillSpecialPram.Find(id);

    public int GetPerSkillCount(uint skill_id) => GetSkill(skill_id)?.perSkillArray.Count ?? 0;

    public uint GetPerSkillId(uint skill_id, int index)
        => GetSkill(skill_id) is { } skill && index >= 0 && index < skill.perSkillArray.Count ? skill.perSkillArray[index] : 0;

    /// <summary>The group's skills in their order.</summary>
    public List<SkillGroupInfo>? GetSkillGroupInfo(uint groupId)
    {
        var group = skillGroupInfos.Find(groupId, "找不到对应的花式技能分组， groupId:{0}");
        if (group != null)
            ListSort.Sort(group, (a, b) => (int)(a.order - b.order));
        return group;
    }
}
