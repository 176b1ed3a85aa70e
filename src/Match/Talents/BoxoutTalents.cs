namespace Courtlark.Match;

/// <summary>After a box-out won, the holder reaches further and higher for rebounds, for a while or until he loses one.</summary>
[Kind(BName.BoxoutAddHedgingDist, starts: BState.None, timed: true)]
public sealed class TalentBuff_BoxoutAddHedgingDist(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_BoxoutAddHedgingDist>(player, talentId, factor)
{
    public void DisActiveTalent() => SetState(BState.InActive);
}

/// <summary>Boxing out, the holder may knock down a rival behind him.</summary>
[Kind(BName.BoxoutFallDown, starts: BState.Active, resets: false)]
public sealed class TalentBuff_BoxoutFallDown(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Rivals whom the holder boxes out stagger further.</summary>
[Kind(BName.BoxoutPush, starts: BState.Active, resets: false)]
public sealed class TalentBuff_BoxoutPush(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Running without the ball, the holder pushes the rival in his way, as in a box-out.</summary>
[Kind(BName.NoBallPush, starts: BState.Active, resets: false)]
public sealed class TalentBuff_NoBallPush(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Protects from being pushed, in box-outs and elsewhere.</summary>
[Kind(BName.StrongBodyToBoxout, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrongBodyToBoxout(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>This role pushes everybody.</summary>
    const uint UNSTOPPABLE_ROLE = 1012;

    public static bool CheckSkillBuffActive(Player? player, Player? opponent) => player != null && opponent != null
        && player.m_roleInfo.id != UNSTOPPABLE_ROLE && opponent.IsActive(BName.StrongBodyToBoxout);
}
