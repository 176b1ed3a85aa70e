namespace Courtlark.Match;

/// <summary>How much the roar of a blocker spoils the shots of those whom he guards, whether his block succeeds or not.</summary>
static class GrowlBlock
{
    /// <summary>Only its bounds count, and those are the same for all contests; the results come with the blocker's skill.</summary>
    static readonly PerMatch<HedgingHelper> curve = new(() => new("BlockDunkNear"));

    /// <summary>What the first roaring blocker near the attacker takes off the attacker's rate.</summary>
    /// <param name="contest">The contest by kind of attack and area, for instance "BlockDunkNear"; none where the roar isn't heard.</param>
    public static Number CalcRateLoss(Player attacker, string? contest)
    {
        if (contest == null || FindBlocker(attacker) is not { } blocker
            || blocker.m_skillSystem.GetRoleInfoSkillInstanceById(GameConst.GROWL_BLOCK, blocker.m_roleInfo)?.curLevel is not { } level
            || level.special_hedging_attrs.GetValueOrDefault(attacker.GetGrowlBlockHedgingIndex(contest)) is not [var even, var min, var max, ..])
            return Number.zero;
        return curve.Value.CalcSpecialHedging(attacker.Attribute("strength"), blocker.Attribute("strength"), even, min, max, null);
    }

    static Player? FindBlocker(Player attacker)
    {
        if (attacker.m_defenseTarget == null)
            return null;
        foreach (var rival in attacker.m_defenseTarget.m_team.m_members)
        {
            if (rival.GrowlBlockEnable && rival.CurState() == PlayerState.State.eBlock
                && attacker.m_AOD.GetStateByPlayer(rival) != AOD.Zone.eInvalid)
                return rival;
        }
        return null;
    }
}
