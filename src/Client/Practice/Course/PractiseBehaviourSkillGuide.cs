namespace Courtlark.Client;

public sealed class PractiseBehaviourSkillGuide : PractiseBehaviour
{
    /// <summary>The skill that is taught.</summary>
    public static uint SKILL_ID;
}
