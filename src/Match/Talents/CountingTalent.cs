namespace Courtlark.Match;

/// <summary>
/// A talent that grows: its numbers are added, or multiplied, as often as something happened. It reads the row that has its
/// kind as id, whatever row it was built from.
/// </summary>
public abstract class CountingTalent(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    SpecialParameters specials;

    public int SuccessCount { get; protected set; }

    protected virtual int Count => SuccessCount;

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive || specials.Find(param, (uint)m_name, index) is not { } spec)
            return value;
        var result = Changed(value, spec, Count) * m_fixed;
        Record(param, spec, value, result);
        return result;
    }
}
