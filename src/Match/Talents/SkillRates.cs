namespace Courtlark.Match;

/// <summary>
/// The chance that a skill's talent fires: its row has a rate for each level of the skill and one for each step
/// of its strengthening. What the row or the player lacks counts 0.
/// </summary>
public sealed class SkillRates(Player player, uint talentId, uint skillId)
{
    readonly List<Number> rates = new TalentRow(talentId).Rates(TalentConditionParamID.SkillActiveRateArray);
    readonly List<Number> extraRates = new TalentRow(talentId).Rates(TalentConditionParamID.ExtraSkillActiveRateArray);

    public SkillInstance? Skill { get; } = player.m_skillSystem.GetSkillInstanceById(skillId);

    /// <summary>Without its skill a talent never fires, whatever else adds to its chance. Check it after the draw, which has to be made in any case.</summary>
    public bool IsLearned => Skill != null;
    public uint Level => Skill?.level ?? 0;
    public uint StrengthLevel => Skill?.strengthLevel ?? 0;
    public Number Rate => rates.AtLevel(Level);
    public Number ExtraRate => extraRates.AtLevel(StrengthLevel);
    public Number Total => Rate + ExtraRate;
}

static class Levels
{
    /// <summary>The entry of a list that starts with level 1.</summary>
    public static T? AtLevel<T>(this List<T> list, uint level) => level >= 1 && level <= list.Count ? list[(int)level - 1] : default;
}
