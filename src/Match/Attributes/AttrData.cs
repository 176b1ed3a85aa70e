namespace Courtlark.Match;

/// <summary>The attributes with which a role or computer player enters a match.</summary>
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
