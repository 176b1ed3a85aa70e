namespace Courtlark.Match;

/// <summary>A skill that one player can use. The last selection's action and input stay in it; states, ball and talents share it.</summary>
public sealed class SkillInstance
{
    public SkillAttr skill = null!;
    public uint level;

    /// <summary>Which of the action's inputs matched; picks the variant of its clip.</summary>
    public int matchedKeyIdx;
    public uint strengthLevel;
    public SkillInput curInput;

    /// <summary>The chosen action, or the skill's first when none was chosen.</summary>
    public SkillAction? curAction { get; set; }

    public uint curActionId { get; set; }
}
