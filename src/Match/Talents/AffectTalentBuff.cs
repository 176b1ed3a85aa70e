namespace Courtlark.Match;

/// <summary>A talent that puts feedback on other players while it is built; <see cref="GivesAttribute"/> says on whom.</summary>
public abstract class AffectTalentBuff(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>The talent row of the feedback.</summary>
    protected uint currFeedBackBuffID;

    protected virtual void AddFeedBackBuff(uint talentId)
    {
    }
}
