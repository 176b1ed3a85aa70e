namespace Courtlark.Match;

/// <summary>How often an action was expected to succeed, and how often it did.</summary>
public sealed class PseudoRandom
{
    public Number expectSum;
    public Number valueSum;

    /// <summary>Counts an attempt whose outcome is open. The rate stays as it is.</summary>
    public bool AdjustRate(ref Number rate, Number weight)
    {
        if (rate <= Number.zero || rate >= Number.one)
            return false;
        expectSum += rate * weight;
        return true;
    }

    public bool AdjustRate(ref Number rate) => AdjustRate(ref rate, Number.one);

    public void SumValue(Number weight) => valueSum += weight;

    public void SumValue() => SumValue(Number.one);

    public void Clear() => expectSum = valueSum = Number.zero;
}

/// <summary>What was expected of an action and what came true, for each opponent.</summary>
public sealed class PseudoRandomGroup
{
    readonly PseudoRandom[] records = [.. Enumerable.Range(0, Player.MAX_COUNT).Select(_ => new PseudoRandom())];

    public PseudoRandom this[Player player] => records[player.index];
}
