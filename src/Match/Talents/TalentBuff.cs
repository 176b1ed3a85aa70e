namespace Courtlark.Match;

/// <summary>A player's own talent. Its row says which numbers it changes, and how.</summary>
public abstract class TalentBuff(Player player, uint talentId, Number factor) : SkillBuff(player, talentId, factor)
{
    SpecialParameters specials;

    /// <summary>The value as the talent changes it; unchanged when the talent is not Active or its row lacks the parameter.</summary>
    /// <param name="talentId">The row to read; the holder may have got the kind from several.</param>
    /// <param name="index">0 for the row's first list of special parameters, 1 for the second.</param>
    public virtual PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive || specials.Find(param, talentId, index) is not { } spec)
            return value;
        var result = Changed(value, spec) * m_fixed;
        Record(param, spec, value, result);
        return result;
    }

    /// <summary>The same for displays, which must leave nothing in the match and its trace. Not for kinds with an ApplyTalent of their own.</summary>
    public PrecNumber Preview(SkillSpecParam param, uint talentId, PrecNumber value)
    {
        // A copy, as the first question decides for the whole match which row is read.
        var unread = specials;
        return IsActive && unread.Find(param, talentId, 0) is { } spec ? Changed(value, spec) * m_fixed : value;
    }

    /// <summary>Whether the talent is in effect now.</summary>
    public virtual bool ApplyTalent()
    {
        if (!IsActive)
            return false;
        Debug.LogFormat("Apply talent Buff, The Name:{0}", m_name);
        return true;
    }

    protected virtual void Record(SkillSpecParam param, SkillSpec spec, PrecNumber value, PrecNumber result)
    {
        if (Debug.IsRead)
        {
            const string text = "Apply talent Buff, {0} {1} spec:{2},{3} value:{4} -> {5}, talent Fixed:{6}, playerName:{7}";
            object?[] args = [GetType().Name, param, spec.paramOp, spec.value, value, result, m_fixed, m_player.m_name];
            if (Debugger.Instance.TalentLog)
                Debug.LogErrorFormat(text, args);
            else
                Debug.LogFormat(text, args);
        }
        Trace(param, spec, value, result);
    }
}
