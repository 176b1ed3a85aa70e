namespace Courtlark.Match;

public static partial class AttrHelper
{
    /// <summary>Rates the attributes of a role or computer player.</summary>
    public static void CalcFightingCapacity(uint id, AttrData attrData)
    {
    }

    /// <summary>The capacity of a role at a level, with nothing but its table row.</summary>
    public static Number CalcBaseFighting(uint id, uint level) => Number.zero;
}
