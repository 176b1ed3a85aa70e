namespace Courtlark.Match;

/// <summary>Better attempts, but only at full stamina.</summary>
[Kind(BName.PowerOfStrength, starts: BState.Active, resets: false)]
public sealed class TalentBuff_PowerOfStrength(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) =>
        m_player.m_stamina.IsFull ? base.ApplyTalent(param, talentId, value, index) : value;
}

/// <summary>The holder runs faster for a while when he gets exhausted; again only after his stamina has been full.</summary>
[Kind(BName.ExtremeOverdraft, starts: BState.None, timed: true)]
public sealed class TalentBuff_ExtremeOverdraft(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter _validTime = new(TalentConditionParamID.ValidTime);

    /// <summary>The share of the greatest stamina below which he is exhausted.</summary>
    readonly Number _constantParam = new TalentRow(talentId).Value(TalentConditionParamID.MultCondition);
    bool _hasTriggered;
    bool _wasExhausted;

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        var stamina = m_player.m_stamina;
        var exhausted = stamina.m_curStamina < _constantParam * stamina.m_maxStamina;
        var refilled = stamina.IsFull && !_wasExhausted;
        if (refilled)
            _hasTriggered = false;
        if (exhausted && !_hasTriggered)
        {
            Debug.LogFormat("---2210 当前体力:{0}，体力是否最大:{1},是否恢复:{2},触发状态: {3}:{4}", stamina.m_curStamina, stamina.IsFull, refilled,
                _hasTriggered, _wasExhausted);
            SetState(BState.Active, _validTime);
            _hasTriggered = true;
        }
        _wasExhausted = exhausted;
    }
}

/// <summary>All that the holder does costs less stamina, and his unguarded shots are better.</summary>
[Kind(BName.AccuarteControl, starts: BState.Active)]
public sealed class TalentBuff_AcurrateControl(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Near the holder, the man he plays against tires faster.</summary>
[Kind(BName.SpiritOppression, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_SpiritOppression(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);

    /// <summary>1 in attack, 2 in defence, 3 in both, as the marked player sees it.</summary>
    public static readonly SharedParameter checkOffense = new(TalentConditionParamID.CheckOffense);
}

/// <summary>Costs stamina near the opponent when he has the talent, once in each step.</summary>
[Kind(BName.FeedBack_SpiritOppression, starts: BState.None)]
public sealed class FeedBackBuff_SpiritOppression(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    protected override bool? ActiveWhile => IsOppressed && (int)TalentBuff_SpiritOppression.checkOffense.Value switch
    {
        1 => Attacks,
        2 => Defends,
        3 => Attacks || Defends,
        _ => false,
    };

    bool IsOppressed => m_player.m_defenseTarget is { } target && target.m_team == m_player.rivalTeam
        && target.Buff<TalentBuff_SpiritOppression>() != null
        && m_player.GetDistToOther(target) < TalentBuff_SpiritOppression.workDistance;
}

[Kind(BName.CostStaminaInAOD, starts: BState.Active, resets: false), Gives(To.Rivals, credited: true)]
public sealed class TalentBuff_CostStaminaInAOD(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter costStaminaPreSec = new(TalentConditionParamID.StaminaCostPreSec);

    /// <summary>The least <see cref="AOD.Zone"/> in which a marker counts.</summary>
    public static readonly SharedParameter ValidZone = new(TalentConditionParamID.Zone);
}

/// <summary>With the ball, the holder loses stamina as long as somebody with the talent marks him.</summary>
[Kind(BName.FeedBack_CostStaminaInAOD, starts: BState.None)]
public sealed class FeedBackBuff_CostStaminaInAOD(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    protected override bool? ActiveWhile => m_player.m_bWithBall && IsMarked;

    bool IsMarked
    {
        get
        {
            foreach (var rival in m_player.rivalTeam)
                if (Marks(rival))
                    return true;
            return false;
        }
    }

    bool Marks(Player rival) => rival.Buff<TalentBuff_CostStaminaInAOD>() != null
        && (int)m_player.m_AOD.GetStateByPlayer(rival) >= (int)TalentBuff_CostStaminaInAOD.ValidZone.Value;

    public override void ApplyFeedBackTalent(Number dt)
    {
        if (!IsActive)
            return;
        var stamina = m_player.m_stamina;
        var before = stamina.m_curStamina;
        var cost = TalentBuff_CostStaminaInAOD.costStaminaPreSec * dt;
        stamina.ConsumeStamina(cost);
        foreach (var rival in m_player.rivalTeam)
            if (Marks(rival))
                rival.mStatistics.SetTalentMatchSkillCuccessInfo((uint)m_name, 0);
        if (stamina.m_curStamina != before)
            Debug.LogFormat("{0} ConsumeStamina pre Stamina {1} minus {2} to {3}, perseconds minus = {4}", m_name, before, cost,
                stamina.m_curStamina, TalentBuff_CostStaminaInAOD.costStaminaPreSec.Value);
    }
}

/// <summary>Tires whoever shoots against the holder.</summary>
[Kind(BName.CloseMarking, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_CloseMarking(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    protected override void Give(Player receiver)
    {
        Debug.LogFormat("--2213-----{0}", currFeedBackBuffID);
        base.Give(receiver);
    }
}

/// <summary>Each heavily disturbed shot against a holder of the talent lowers the shooter's greatest stamina, again and again.</summary>
[Kind(BName.FeedBackBuff_CloseMarking, starts: BState.None)]
public sealed class FeedBackBuff_CloseMarking(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public void TryActiveBuff(Player player)
    {
        if (player.Buff<TalentBuff_CloseMarking>() == null)
            return;
        SetState(BState.Active);
        Debug.LogFormat("--2213---生效前--{0} 最大体力值 {1}", m_player.m_name, m_player.m_stamina.m_maxStamina);
        m_player.m_stamina.SetMaxStaminaByTalent();
        Debug.LogFormat("--2213---生效后--{0} 最大体力值 {1}", m_player.m_name, m_player.m_stamina.m_maxStamina);
        SetState(BState.InActive);
    }
}
