using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Passes a value through several talents of a player, each on the result of the one before.</summary>
static class TalentChain
{
    public static PrecNumber Through(this Player player, PrecNumber value, SkillSpecParam param, params ReadOnlySpan<BName> kinds)
    {
        foreach (var kind in kinds)
            value = player.ApplyBuff(kind, param, value);
        return value;
    }

    /// <summary>The same, but each result loses the digits that a <see cref="Number"/> doesn't hold.</summary>
    public static Number ThroughCut(this Player player, PrecNumber value, SkillSpecParam param, params ReadOnlySpan<BName> kinds)
    {
        foreach (var kind in kinds)
            value = (Number)player.ApplyBuff(kind, param, value);
        return (Number)value;
    }

    /// <summary>The same for attributes: each result is cut to a whole number.</summary>
    public static uint ThroughWhole(this Player player, uint value, SkillSpecParam param, params ReadOnlySpan<BName> kinds)
    {
        foreach (var kind in kinds)
            value = (uint)player.ApplyBuff(kind, param, (PrecNumber)value);
        return value;
    }
}
