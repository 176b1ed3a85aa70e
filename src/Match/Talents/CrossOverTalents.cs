using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

/// <summary>
/// Crossovers beat nearly everybody who lacks <see cref="TalentBuff_DefendPose"/>, and slow him for a while. From the
/// first one on, layups and dunks are harder to block.
/// </summary>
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

/// <summary>Slows a defender for a while after the crossover of a rival with the talent.</summary>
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

/// <summary>Better attempts after a crossover that beat the defender, as long as the ball stays in use.</summary>
[Kind(BName.CrossOver, starts: BState.None)]
public sealed class TalentBuff_CrossOver(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public override void OnExitState(PlayerState state)
    {
        if (state is PlayerState_CrossOver crossOver)
            SetState(crossOver.crossSucess ? BState.Active : BState.None);
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (IsActive && match.mCurScene.mBall is not { m_ballState: BallState.eUseBall })
            SetState(BState.None);
    }
}

/// <summary>After each crossover, a draw decides whether the holder's attempts are better for a while.</summary>
[Kind(BName.InstantCrossOver, starts: BState.None, timed: true)]
public sealed class TalentBuff_InstantCrossOver(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    readonly SkillRates skill = new(player, talentId, GameConst.INSTANT_CROSS_OVER);
    readonly Number _validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime);

    public bool TryActiveBuff(Player? target, Action<Player>? callback)
    {
        var random = match.m_random.value;
        Debug.LogFormat("-----TryActiveBuff buffName {0} 激活等级: {1} 概率： {2}   curRetes: {3}  强化等级 ：{4}  强化概率: {5}", m_name, skill.Level,
            skill.Rate, random, skill.StrengthLevel, skill.ExtraRate);
        if (skill.Total < random || !skill.IsLearned)
            return false;
        SetState(BState.Active, _validTime);
        ActiveTalent(m_player, target, m_buffID);
        if (target != null)
            callback?.Invoke(target);
        return true;
    }
}

/// <summary>A defender who was beaten by a crossover pays with stamina.</summary>
[Kind(BName.HurricaneBreakthrough, starts: BState.Active)]
public sealed class TalentBuff_HurricaneBreakthrough(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    static readonly SharedParameter _stamina = new(SkillSpecParam.eHurricaneBreakthroughRate, Number.one);

    public void ActiveTalent()
    {
        if (m_player.m_defenseTarget is not { } target)
            return;
        var stamina = target.m_stamina;
        var state = target.CurState();
        Debug.LogFormat("---2209突破成功前，防守者:{0},当前体力 {1},当前防守者状态{2}，是否为僵直{3}", target.m_name, stamina.m_curStamina, state,
            state == State.eCrossed);
        if (state != State.eCrossed)
            return;
        var amount = Math.Min(stamina.m_curStamina, _stamina);
        stamina.ConsumeStamina(amount);
        Debug.LogFormat("---2209突破成功后,防守者:{0},消耗体力 {1},当前体力{2}", target.m_name, amount, stamina.m_curStamina);
    }
}

/// <summary>After certain skills the holder shoots better for a while, as long as he has the ball.</summary>
[Kind(BName.RetreatCrossBuff, starts: BState.InActive, timed: true)]
public sealed class TalentBuff_RetreatCrossBuff(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_RetreatCrossBuff>(player, talentId, factor)
{
    readonly List<uint> conditionParams = new TalentRow(talentId).Ids(TalentConditionParamID.MultCondition, TalentRow.ERROR);

    protected override bool? ActiveWhile => m_player.m_bWithBall ? null : false;

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (m_player.m_toSkillInstance is { } pending && conditionParams.Contains(pending.skill.id))
            ActiveTalent();
    }
}

/// <summary>A defender who steps into the holder's crossover may fall; the holder never does. His flying blocks are better, too.</summary>
[Kind(BName.KingStrength, starts: BState.Active)]
public sealed class TalentBuff_KingStrength(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>After a crossover the holder's dunks are harder to block for a while.</summary>
[Kind(BName.ReduceBlockRateAfterCrossOver, starts: BState.None, timed: true)]
public sealed class TalentBuff_ReduceBlockRateAfterCrossOver(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_ReduceBlockRateAfterCrossOver>(player, talentId, factor);

[Kind(BName.AddBallOwnerSpeedAfterCrossOver, starts: BState.None, timed: true)]
public sealed class TalentBuff_AddBallOwnerSpeedAfterCrossOver(Player player, uint talentId, Number factor)
    : TimedTalent<TalentBuff_AddBallOwnerSpeedAfterCrossOver>(player, talentId, factor);

/// <summary>The answer to crossovers: most don't beat the holder, and none makes him stagger or fall.</summary>
[Kind(BName.DefendPose, starts: BState.None), Gives(To.Rivals)]
public sealed class TalentBuff_DefendPose(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Grows stronger with each crossover; reads the row whose id is its kind.</summary>
[Kind(BName.FeedBack_DefendPose, starts: BState.Active)]
public sealed class FeedBackBuff_DefendPose(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    SpecialParameters specials;
    int SuccessCount;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent != AnimEvent.eCrossOver)
            return;
        SuccessCount++;
        SetState(BState.Active);
    }

    /// <summary>A factor is first multiplied by the count, and then applied that many times.</summary>
    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        if (!IsActive || specials.Find(param, (uint)m_name, 0) is not { } spec)
            return value;
        var bonus = spec.value * SuccessCount;
        if (spec.paramOp == SkillSpecParamOp.eAdd)
            value += bonus;
        else if (spec.paramOp == SkillSpecParamOp.eMulti)
            for (var i = 0; i < SuccessCount; i++)
                value *= bonus;
        return value * m_fixed;
    }
}
