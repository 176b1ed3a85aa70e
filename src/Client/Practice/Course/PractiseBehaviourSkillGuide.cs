namespace Courtlark.Client;

public static class PractiseBehaviourSkillGuide
{
    /// <summary>The skill that is taught.</summary>
    public static uint SKILL_ID;
}
