namespace Courtlark.Match;

/// <summary>Warns in the log, once in each match, of what a step needs and the tables lack. The step goes on with a neutral value.</summary>
static class TableGaps
{
    static readonly PerMatch<HashSet<(string, uint, uint, string)>> reported = new(() => []);

    public static void Attribute(uint role, string name) => Report("Table gap: role {0} has no attribute \"{2}\". Files: RoleBase, NPC", role, 0, name);

    public static void Parameter(SkillInstance skill, SkillSpecParam param) =>
        Report("Table gap: skill {0} has no parameter {1}. File: SkillLevel", skill.skill.id, (uint)param);

    public static void ScoreWeights(PositionType position) => Report("Table gap: position {0} has no row. File: MVP", (uint)position);

    public static void Trigger(TriggerType type) => Report("Table gap: goal shows have no trigger condition {0}.", (uint)type);

    static void Report(string format, uint id, uint detail = 0, string name = "")
    {
        if (reported.Value.Add((format, id, detail, name)))
            Debug.LogWarningFormat(format, id, detail, name);
    }
}
