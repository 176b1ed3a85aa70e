/*
 * Holds three tables for weighing strength: the score difference expected at a strength ratio, a
 * factor per enhancement level and a factor per position and attribute. The constructor registers
 * a reader for each, and each getter calls CheckState before it looks up a value or falls back to
 * a default.
 */
namespace Courtlark.Match;

/// <summary>How strong a role counts, and how a match evens out teams of unequal strength.</summary>
public sealed class FightingCapacityConfig : ConfigBase
{
    static readonly string[] attributes =
        ["shoot_far", "shoot_near", "shoot_middle", "layup_near", "layup_middle", "dunk_near", "dunk_middle", "speed", "ph"];

    /// <summary>Strength ratio from which on a score difference is expected, in ascending order.</summary>
    public readonly OrderedDictionary<Number, int> scoreDiff = [];
    public readonly OrderedDictionary<int, Number> enhanceFactor = [];
    /// <summary>By position, then attribute symbol.</summary>
    public readonly OrderedDictionary<int, OrderedDictionary<string, Number>> capacityFactor = [];

    public FightingCapacityConfig()
    {
        RegisterTable("ExpectedScoreDiff", row => scoreDiff[row.Number("fc_ratio")] = row.Int("score_diff"));
        RegisterTable("AttrEnhance", row => enhanceFactor[row.Int("level")] = row.Number("factor"));
        // Add throws when a position comes twice, whereas the two tables above let the later row
        // win.
        RegisterTable("CapacityFactor", row => capacityFactor.Add(
            row.Int("position"),
            new(attributes.Select(symbol => KeyValuePair.Create(symbol, row.Number(symbol))))),
            TableOptions.Xml);
    }

    public int GetExpectedScoreDiff(Number fcRatio)
    {
        CheckState();
        if (fcRatio < Number.one)
            Debug.LogError("FC ratio can not be smaller than 1.");
        // Takes the last row whose ratio is reached, and relies on ascending rows to stop early.
        // With rows 1.1 to 2 and 1.3 to 5, a ratio of 1.2 gives 2, and 1.05 gives 0.
        var expected = 0;
        foreach (var (ratio, difference) in scoreDiff)
        {
            if (fcRatio < ratio)
                break;
            expected = difference;
        }
        return expected;
    }

    public Number GetEnhanceFactor(int level)
    {
        CheckState();
        // Levels beyond the ends use the outermost row: 9 counts as 6.
        level = System.Math.Clamp(level, -6, 6);
        if (enhanceFactor.TryGetValue(level, out var factor))
            return factor;
        Debug.LogErrorFormat("Enhance factor of level {0} does not exist.  配置文件[AttrEnhance]", level);
        return Number.one;
    }

    public Number GetCapacityFactor(int position, string symbol)
    {
        CheckState();
        var factors = capacityFactor.Find(position, "【配置问题】没有找到position :{0}对应数据, 配置文件[CapacityFactor]");
        // An unknown position or symbol gives zero.
        return factors != null && factors.TryGetValue(symbol, out var factor) ? factor : Number.zero;
    }
}
