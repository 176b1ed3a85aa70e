/*
 * Pairs a number of wins with its goods and extra score.
 */
namespace Courtlark.Client;

public sealed class LadderReward
{
    public uint win_times;

    /// <summary>Goods and how many.</summary>
    public OrderedDictionary<uint, uint> rewards = [];
    public uint extra_score;
}
