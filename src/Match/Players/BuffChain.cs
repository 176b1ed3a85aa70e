using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>
/// Talents and feedback that change one value after the other. Every step rounds, so their order is part of the result.
/// </summary>
static class BuffChain
{
    /// <summary>At full precision.</summary>
    public static PrecNumber ApplyBuffs(this Player player, SkillSpecParam param, PrecNumber value, params ReadOnlySpan<BName> kinds)
    {
        foreach (var kind in kinds)
            value = player.ApplyBuff(kind, param, value);
        return value;
    }

    /// <summary>Cut to the precision of <see cref="Number"/> after each step.</summary>
    public static Number ApplyBuffs(this Player player, SkillSpecParam param, Number value, params ReadOnlySpan<BName> kinds)
    {
        foreach (var kind in kinds)
            value = player.ApplyBuff(kind, param, value);
        return value;
    }

    /// <summary>Cut to a whole number after each step.</summary>
    public static uint ApplyBuffs(this Player player, SkillSpecParam param, uint value, params ReadOnlySpan<BName> kinds)
    {
        foreach (var kind in kinds)
            value = player.ApplyWholeBuff(kind, param, value, 0);
        return value;
    }

    public static uint ApplyWholeBuff(this Player player, BName kind, SkillSpecParam param, uint value, int index) =>
        (uint)player.ApplyBuff(kind, param, ToPrec(value), index);

    /// <summary>What is more than a precise number can hold counts as the most it can.</summary>
    public static PrecNumber ToPrec(uint value) => System.Math.Min(value, PrecNumber.Prec_MAX_INTEGER);
}
