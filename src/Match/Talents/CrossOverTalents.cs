namespace Courtlark.Match;

/// <summary>Active from the first crossover on; each crossover marks the defender for a while.</summary>
[Kind(BName.Tamsk, starts: BState.InActive), Gives(To.Rivals)]
public sealed class TalentBuff_Tamsk(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    public void ActiveTalent()
    {
        SetState(BState.Active);
        if (m_player.m_defenseTarget is { } defender && m_player.m_AOD.GetStateByPlayer(defender) != AOD.Zone.eInvalid)
            defender.Buff<FeedBackBuff_Tamsk>()?.SetState(BState.Active, ValidTime);
    }
}

[Kind(BName.FeedBack_Tamsk, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_Tamsk(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>After a crossover the holder finishes better and his defender defends worse, for the same time.</summary>
[Kind(BName.StrongAfterCrossOver, starts: BState.None, timed: true), Gives(To.Rivals)]
public sealed class TalentBuff_StrongAfterCrossOver(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    public void ActiveTalent()
    {
        SetState(BState.Active, ValidTime);
        m_player.m_defenseTarget?.Buff<FeedBackBuff_StrongAfterCrossOver>()?.SetState(BState.Active, ValidTime);
    }
}

[Kind(BName.FeedBack_StrongAfterCrossOver, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_StrongAfterCrossOver(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);

/// <summary>Opens a window after a crossover in which certain skills are allowed and blocks and distance matter less.</summary>
[Kind(BName.VollerballPlayer, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_VollerballPlayer(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    /// <summary>What is left of the window. There is one for all holders, and each of them counts it down.</summary>
    static readonly PerMatch<Number> ValidTime_Temp = new(Number.zero);

    public void ActiveTalent() => ValidTime_Temp.Value = ValidTime;

    public bool CheckSkill() => ValidTime_Temp > Number.zero;

    public Player? CheckDefender() => FindNearest(m_player.rivalTeam);

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (CheckSkill())
            ValidTime_Temp.Value -= dt;
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) =>
        CheckSkill() || param is not (SkillSpecParam.eShoot_antiBlock or SkillSpecParam.eLayup_antiBlock or SkillSpecParam.eDunk_antiBlock
            or SkillSpecParam.eShoot_dist_rate_far)
            ? base.ApplyTalent(param, talentId, value, index)
            : value;
}

[Kind(BName.FeedBack_VollerballPlayer, starts: BState.Active)]
public sealed class FeedBack_VollerballPlayer(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor);
