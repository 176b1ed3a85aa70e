namespace Courtlark.Match;

/// <summary>
/// A skill that one player can use. States, ball, talents and computer players share it, and each selection writes
/// its action and input anew.
/// </summary>
public sealed class SkillInstance(SkillAttr skill, uint level = 1, uint strengthLevel = 1)
{
    SkillAction? chosenAction;

    public readonly SkillAttr skill = skill;
    public readonly uint level = level;
    public readonly uint strengthLevel = strengthLevel;

    /// <summary>Which of the action's inputs matched; picks the variant of its clip.</summary>
    public int matchedKeyIdx;

    /// <summary>What the player pressed; stored by whoever asked for the skill.</summary>
    public SkillInput curInput = new() { moveDir = EDirection.eNone };

    /// <summary>The chosen action, or the skill's first when none was chosen.</summary>
    public SkillAction? curAction => chosenAction ?? (skill.actions.Count > 0 ? skill.actions[0] : null);

    public uint curActionId
    {
        get => curAction?.id ?? 0;
        set
        {
            chosenAction = null;
            foreach (var action in skill.actions)
            {
                if (action.id != value)
                    continue;
                chosenAction = action;
                return;
            }
        }
    }

    /// <summary>What the skill costs and does at this level; none when the table has no such level.</summary>
    public SkillLevel? curLevel => skill.GetSkillLevel(level);

    public override bool Equals(object? obj) => obj is SkillInstance other
        && skill.id == other.skill.id && curActionId == other.curActionId && matchedKeyIdx == other.matchedKeyIdx;

    public override int GetHashCode() => (int)(skill.id ^ curActionId) ^ matchedKeyIdx;
}
