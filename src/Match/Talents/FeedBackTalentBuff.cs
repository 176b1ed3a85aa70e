namespace Courtlark.Match;

/// <summary>What another player's talent puts on a player.</summary>
public abstract class FeedBackTalentBuff(Player player, uint talentId, Number factor) : SkillBuff(player, talentId, factor)
{
    public BName resourceTalentName => m_name;
    public uint buffID { get; } = talentId;

    public virtual PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount) => value;

    public virtual void ApplyFeedBackTalent(Number dt)
    {
    }
}
