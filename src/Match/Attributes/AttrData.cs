namespace Courtlark.Match;

/// <summary>A role's or computer player's attributes, as they were worked out for a match.</summary>
public sealed class AttrData
{
    public uint level;
    public uint quality;
    public uint bias;
    public uint talent;
    public Number fightingCapacity;
    public List<uint> skills = [];
    /// <summary>By attribute symbol, in the order in which they were added.</summary>
    public OrderedDictionary<string, uint> attrs = [];
}
