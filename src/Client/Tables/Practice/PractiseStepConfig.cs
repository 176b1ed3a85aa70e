/*
 * Loads two step tables through one row reader, ReadStep_txt, which gets the dictionary to fill
 * along with the table's name. The public getters come in pairs, one for each dictionary, and
 * share First and Find, which both pass the dictionary through Checked before they read it.
 */
namespace Courtlark.Client;

/// <summary>The scripts of the drills and of the rules course: two chains of steps, each starting with its first row.</summary>
public sealed partial class PractiseStepConfig : ConfigBase
{
    const string name1 = "PracticeStep", name2 = "PracticeRuleStep";

    /// <summary>
    /// Ordered because the sequence of entries carries meaning: First takes the entry at the front,
    /// whatever its ID.
    /// </summary>
    public readonly OrderedDictionary<uint, PractiseStep> steps = [];
    public readonly OrderedDictionary<uint, PractiseStep> ruleSteps = [];

    public PractiseStepConfig()
    {
        const TableOptions options = TableOptions.EmptyLines | TableOptions.NoSurplusCells | TableOptions.UnparsedIsMissing;
        RegisterTable(name1, row => ReadStep_txt(name1, row, steps), options);
        RegisterTable(name2, row => ReadStep_txt(name2, row, ruleSteps), options);
    }

    public PractiseStep? GetFirstStep() => First(steps);
    public PractiseStep? GetStep(uint ID) => Find(steps, name1, ID);
    public PractiseStep? GetRuleFirstStep() => First(ruleSteps);
    public PractiseStep? GetRuleStep(uint ID) => Find(ruleSteps, name2, ID);

    public static void LogError(uint ID, string text) => Log.Error($"PractiseStep, ID:{ID}, {text}");
    public static void LogError(string text) => Log.Error($"PractiseStep, {text}");

    /// <summary>
    /// Only logs when the condition is false and then returns, so the caller carries on and must
    /// cope with the bad value itself.
    /// </summary>
    public static void Assert(bool condition, uint ID, string text)
    {
        if (!condition)
            LogError(ID, text);
    }

    public static void Assert(bool condition, string text)
    {
        if (!condition)
            LogError(text);
    }

    /// <summary>
    /// Null when the table has no steps.
    /// </summary>
    PractiseStep? First(OrderedDictionary<uint, PractiseStep> script) => Checked(script).Values.FirstOrDefault();

    /// <summary>
    /// The file argument serves only the message that goes with an id that isn't found.
    /// </summary>
    PractiseStep? Find(OrderedDictionary<uint, PractiseStep> script, string file, uint id) =>
        Checked(script).GetValueOrDefault(id).OrError($"【配置问题】没有找到ID ：{id}对应数据, 配置文件[{file}]");
}
