using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <content>A player: applies his talents, and the feedback of others' talents, to a value.</content>
public partial class Player
{
    /// <summary>The player's buff of that class. The class knows its kind.</summary>
    public T? Buff<T>() where T : SkillBuff => m_buffSystem.Get<T>();

    public bool HasBuff(BName kind) => m_buffSystem.GetSkillBuff(kind) != null;

    public bool IsActive(BName kind) => m_buffSystem.CheckSkillBuffActive(kind);

    /// <summary>The value as the player's talent or feedback of that kind changes it, at full precision.</summary>
    public PrecNumber ApplyBuff(BName kind, SkillSpecParam param, PrecNumber value, int index = 0) =>
        kind < BName.FeedBack_ReduceBallOwnerSpeed
            ? m_buffSystem.ApplyTalentBuff(kind, param, value, index)
            : m_buffSystem.ApplyTalentFeedBackBUff(kind, param, value, index);

    /// <summary>The same, cut to the precision of <see cref="Number"/> again.</summary>
    public Number ApplyBuff(BName kind, SkillSpecParam param, Number value, int index = 0) =>
        (Number)ApplyBuff(kind, param, (PrecNumber)value, index);

    /// <summary>The same, cut to a whole number again.</summary>
    public uint ApplyBuff(BName kind, SkillSpecParam param, uint value, int index = 0) =>
        (uint)ApplyBuff(kind, param, (PrecNumber)value, index);

    /// <summary>Several kinds, each on the result of the one before. Every step rounds, so their order is part of the result.</summary>
    public PrecNumber ApplyBuffs(SkillSpecParam param, PrecNumber value, params ReadOnlySpan<BName> kinds)
    {
        foreach (var kind in kinds)
            value = ApplyBuff(kind, param, value);
        return value;
    }

    public Number ApplyBuffs(SkillSpecParam param, Number value, params ReadOnlySpan<BName> kinds) => ApplyBuffsCut(param, value, kinds);

    public uint ApplyBuffs(SkillSpecParam param, uint value, params ReadOnlySpan<BName> kinds)
    {
        foreach (var kind in kinds)
            value = ApplyBuff(kind, param, value);
        return value;
    }

    /// <summary>Begins at full precision, but each result loses the digits that a <see cref="Number"/> doesn't hold.</summary>
    public Number ApplyBuffsCut(SkillSpecParam param, PrecNumber value, params ReadOnlySpan<BName> kinds)
    {
        foreach (var kind in kinds)
            value = (Number)ApplyBuff(kind, param, value);
        return (Number)value;
    }
}
