namespace Courtlark.Match;

/// <summary>A player's own talent. Its row says which numbers it changes, and how.</summary>
public abstract class TalentBuff(Player player, uint talentId, Number factor) : SkillBuff(player, talentId, factor)
{
    /// <summary>The value as the talent changes it; unchanged when the talent is not Active or its row lacks the parameter.</summary>
    /// <param name="index">0 for the row's first list of special parameters, 1 for the second.</param>
    public virtual PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) => value;

    /// <summary>Whether the talent is in effect now.</summary>
    public virtual bool ApplyTalent() => IsActive;
}
