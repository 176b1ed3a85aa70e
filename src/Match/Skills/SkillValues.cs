/*
 * Applies a skill's parameter to a number and looks up parameters and skills, accepting null
 * throughout: a null spec leaves the value as it is, a null list finds no skill, and a missing
 * parameter reads as zero. Spec differs from SpecOrZero in that it also reports the gap to
 * TableGaps.
 */
namespace Courtlark.Match;

/// <summary>Reads what skills bring along.</summary>
static class SkillValues
{
    /// <summary>The value multiplied or raised by a skill parameter; unchanged when the skill has none.</summary>
    public static Number Adjust(this SkillSpec? spec, Number value) => spec?.paramOp switch
    {
        SkillSpecParamOp.eMulti => value * spec.value,
        SkillSpecParamOp.eAdd => value + spec.value,
        _ => value,
    };

    /// <summary>
    /// A null spec makes the switch input null, which falls to the default arm, so spec is not null
    /// wherever spec.value is read.
    /// </summary>
    public static PrecNumber Adjust(this SkillSpec? spec, PrecNumber value) => spec?.paramOp switch
    {
        SkillSpecParamOp.eMulti => value * spec.value,
        SkillSpecParamOp.eAdd => value + spec.value,
        _ => value,
    };

    /// <summary>A parameter that the skill must have.</summary>
    public static Number Spec(this SkillInstance? skill, SkillSpecParam param)
    {
        if (Player.GetSkillSpecialAttribute(param, skill) is { } spec)
            return spec.value;
        // Having no skill at all is not a gap in the tables, so it gives zero without a report.
        if (skill != null)
            TableGaps.Parameter(skill, param);
        return Number.zero;
    }

    public static Number SpecOrZero(this SkillInstance? skill, SkillSpecParam param) =>
        Player.GetSkillSpecialAttribute(param, skill)?.value ?? Number.zero;

    public static SkillInstance? Find(this List<SkillInstance>? skills, uint id)
    {
        if (skills != null)
        {
            foreach (var skill in skills)
            {
                if (skill.skill.id == id)
                    return skill;
            }
        }
        return null;
    }
}
