using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>Steals from further away, and more of them succeed.</summary>
[Kind(BName.StealMaster, starts: BState.Active)]
public sealed class TalentBuff_StealMaster(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>A steal that fails may still make the dribbler pick up the ball.</summary>
[Kind(BName.EnterHoldLuck, starts: BState.Active)]
public sealed class TalentBuff_EnterHoldLuck(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>A steal from in front that fails may still stop the dribble, at the cost of stamina.</summary>
[Kind(BName.MagicBreak, starts: BState.None, timed: true)]
public sealed class TalentBuff_MagicBreak(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter _stamina = new(SkillSpecParam.eMagicBreakStamina, Number.one);
    static readonly PerMatch<HedgingHelper> _stealMagicHedging = new(() => new("StealMagic"));

    readonly SkillRates skill = new(player, talentId, GameConst.MAGIC_BREAK);
    readonly PrecNumber _stealMagicPara = ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("para", "StealMagicPara");
    readonly Number _validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime, Number.one);
    readonly Number _maxDist = new TalentRow(talentId).Value(TalentConditionParamID.DistToPlayer, Number.one);

    public bool TryActiveBuff(Player owner, Action<Player>? callback)
    {
        if (!owner.m_bWithBall || owner.CurState() == State.ePass || !IsNearEnough(owner)
            || match.m_random.value > Chance(owner) + skill.Total || !skill.IsLearned)
            return false;
        SetState(BState.Active, _validTime);
        ActiveTalent(m_player, owner, m_buffID);
        owner.m_isMagicBreaked = true;
        callback?.Invoke(owner);
        m_player.m_stamina.ConsumeStamina(_stamina);
        return true;
    }

    bool IsNearEnough(Player owner)
    {
        Debug.LogFormat("当前体力：{0}, 需要消耗的体力：{1}", m_player.m_stamina.m_curStamina, _stamina.Value);
        if (m_player.m_stamina.m_curStamina < _stamina)
            return false;
        var facing = Vector3.Dot(m_player.forward, owner.forward);
        Debug.LogFormat("-----TryActiveBuff buffName {0} angle: {1} ", m_name, facing);
        if (facing > Number.zero)
            return false;
        var distance = MatchUtils.HorizonalDistance(m_player.position, owner.position);
        Debug.LogFormat("-----TryActiveBuff buffName {0} 距离: {1} 最远距离 ：{2} ", m_name, distance, _maxDist);
        return distance <= _maxDist;
    }

    /// <summary>The chance of the steal: the holder's steal attribute against the ball owner's control.</summary>
    PrecNumber Chance(Player owner)
    {
        var control = AttrHelper.GetControlNumber(owner, (uint)owner.Attribute("control", "addn_control"));
        var contest = _stealMagicHedging.Value;
        var rate = _stealMagicPara * (PrecNumber)(m_player.Attribute("steal", "addn_steal") - (int)control);
        return Math.Max(Math.Min(rate, contest.resultMax), contest.resultMin);
    }
}

/// <summary>A defender who has read a crossover may steal the ball out of it.</summary>
[Kind(BName.DefenseCrossSteal, starts: BState.Active)]
public sealed class TalentBuff_DefenseCrossSteal(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>A defender who stands close may steal the ball before a crossover begins.</summary>
[Kind(BName.DefenseCrossStealEarly, starts: BState.Active)]
public sealed class TalentBuff_DefenseCrossStealEarly(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter Dist = new(TalentConditionParamID.DistToPlayer);
    public static readonly SharedParameter Angle = new(TalentConditionParamID.MaxAngle);
}

[Kind(BName.AddInterceptionBallDist, starts: BState.Active, resets: false)]
public sealed class TalentBuff_AddInterceptionBallDist(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);
