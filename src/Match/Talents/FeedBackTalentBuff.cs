namespace Courtlark.Match;

/// <summary>The effect that another player's talent has on its holder.</summary>
public abstract class FeedBackTalentBuff(Player player, uint talentId, Number factor) : SkillBuff(player, talentId, factor)
{
    SpecialParameters specials;

    public BName resourceTalentName => m_name;
    public uint buffID { get; } = talentId;

    /// <summary>The value as the feedback changes it, <paramref name="stackCount"/> times over. Only the row's first list counts.</summary>
    public virtual PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        if (!IsActive || specials.Find(param, buffID, 0) is not { } spec)
            return value;

        var changed = spec.paramOp == SkillSpecParamOp.eMulti ? Multiplied(value, spec, stackCount) : Changed(value, spec, stackCount);
        var result = changed * m_fixed;
        Trace(param, spec, value, result);
        return result;
    }

    /// <summary>Unlike a talent's, the factors are multiplied with each other first: that rounds differently.</summary>
    static PrecNumber Multiplied(PrecNumber value, SkillSpec spec, int times)
    {
        var factor = Changed(PrecNumber.one, spec, times);
        var result = value * factor;
        Debug.LogFormat("---------ApplyFeedBackTalent-eMulti -2211-：{0} ----{1},{2}", value, spec.value, factor);
        Debug.LogFormat("---------ApplyFeedBackTalent--2211-：{0} ----{1}", result, spec.value);
        return result;
    }

    /// <summary>What the feedback does to its holder in every step.</summary>
    public virtual void ApplyFeedBackTalent(Number dt)
    {
    }
}
