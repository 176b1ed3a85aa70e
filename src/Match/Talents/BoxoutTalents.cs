namespace Courtlark.Match;

/// <summary>Starts with a box-out won, stops with one lost.</summary>
[Kind(BName.BoxoutAddHedgingDist, starts: BState.None, timed: true)]
public sealed class TalentBuff_BoxoutAddHedgingDist(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_BoxoutAddHedgingDist>(player, talentId, factor)
{
    public void DisActiveTalent() => SetState(BState.InActive);
}

[Kind(BName.BoxoutFallDown, starts: BState.Active, resets: false)]
public sealed class TalentBuff_BoxoutFallDown(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.BoxoutPush, starts: BState.Active, resets: false)]
public sealed class TalentBuff_BoxoutPush(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.NoBallPush, starts: BState.Active, resets: false)]
public sealed class TalentBuff_NoBallPush(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Protects from being pushed down.</summary>
[Kind(BName.StrongBodyToBoxout, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrongBodyToBoxout(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>This role pushes everybody.</summary>
    const uint UNSTOPPABLE_ROLE = 1012;

    public static bool CheckSkillBuffActive(Player? player, Player? opponent) => player != null && opponent != null
        && player.m_roleInfo.id != UNSTOPPABLE_ROLE && opponent.IsActive(BName.StrongBodyToBoxout);
}
