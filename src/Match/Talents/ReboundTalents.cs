using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

[Kind(BName.DominateRebound, starts: BState.Active, greeting: "--2201-----buff 初始话"), Gives(To.Rivals)]
public sealed class TalentBuff_DominateRebound(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistanceReduceRebound = new(TalentConditionParamID.DistToPlayer, Number.two);
}

/// <summary>A shorter reach for rebounds near a rival who dominates them, except at the tip-off.</summary>
[Kind(BName.FeedBackBuff_DominateRebound, starts: BState.Active)]
public sealed class FeedBackBuff_DominateRebound(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        if (param != SkillSpecParam.eRebound_dist || MatchPhase == MatchState.State.eTipOff || !IsDominated)
            return value;
        Debug.LogFormat("---------2201生效的前的篮板距离：{0}", value);
        var result = base.ApplyFeedBackTalent(param, value, 0, 1);
        Debug.LogFormat("---------2201生效的后的篮板距离：{0}", result);
        return result;
    }

    bool IsDominated
    {
        get
        {
            foreach (var rival in m_player.rivalTeam)
                if (rival.Buff<TalentBuff_DominateRebound>() != null
                    && m_player.GetDistToOther(rival) <= TalentBuff_DominateRebound.workDistanceReduceRebound)
                    return true;
            return false;
        }
    }
}

[Kind(BName.EnlargeReboundArea, starts: BState.Active, resets: false), Gives(To.Self)]
public sealed class TalentBuff_EnlargeReboundArea(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>After his own rebound the holder shoots better until he scores.</summary>
[Kind(BName.FeedBack_EnlargeReboundArea, starts: BState.None)]
public sealed class FeedBackBuff_EnlargeReboundArea(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    MatchState.State matchState;

    public override void OnEnterState(PlayerState? last, PlayerState state) => matchState = MatchPhase;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eRebound && matchState != MatchState.State.eTipOff)
            SetState(BState.Active);
    }

    public override void OnGoal(UBasket basket, UBasketball ball)
    {
        if (ball.m_actor != m_player)
            return;
        m_player.m_buffSystem.ApplyTalentBuffCout(m_name);
        SetState(BState.InActive);
    }
}

[Kind(BName.EnlargeReboundingArea, starts: BState.Active, resets: false)]
public sealed class TalentBuff_EnlargeReboundingArea(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

[Kind(BName.EnlargeReboundHeight, starts: BState.Active, resets: false)]
public sealed class TalentBuff_EnlargeRebounH(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor);

/// <summary>Misses from the middle distance in a row raise the holder's next ones. His screen gives the ball handler a burst of speed.</summary>
[Kind(BName.Ostrel, starts: BState.Active), Gives(To.Rivals | To.Team)]
public sealed class TalentBuff_Ostrel : AffectTalentBuff
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    readonly int overlyCount;
    int falidCount;
    SpecialParameters specials;

    public TalentBuff_Ostrel(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        var row = new TalentRow(talentId);
        overlyCount = row.OverlyingCount;
        foreach (var skillId in row.Ids(TalentConditionParamID.MultCondition, TalentRow.ERROR))
        {
            if (player.m_skillSystem.GetSkillInstanceById(skillId) is not { } skill)
                continue;
            player.VerticalReboundSkill = skill;
            break;
        }
    }

    public bool CalPlayersDis(Number distance) => distance <= workDistance;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eShoot && sender.area == Area.eMiddle && Attempt.Scores(animEvent, context) is { } scores)
            falidCount = scores ? 0 : Math.Min(falidCount + 1, overlyCount);
    }

    /// <summary>For shots from the middle distance, the row whose id is the kind applies, and its number is always added.</summary>
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (param != SkillSpecParam.eShoot_rate || m_player.area != Area.eMiddle)
            return base.ApplyTalent(param, talentId, value, index);
        if (!IsActive || specials.List((uint)m_name, 0) is not { } list)
            return value;
        if (list.TryGetValue((uint)param, out var spec))
            value += spec.value * falidCount;
        return value * m_fixed;
    }
}

/// <summary>The first list of its row counts during the burst of speed, the second always.</summary>
[Kind(BName.FeedBack_Ostrel, starts: BState.Active)]
public sealed class FeedBack_Ostrel(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    /// <summary>One countdown for all players; each one who is speeding up lowers it.</summary>
    static readonly PerMatch<Number> ValidTime_s = new(Number.zero);

    SpecialParameters specials;
    bool inUpSpeed;

    public void SetBuffActive(bool on)
    {
        inUpSpeed = on;
        ValidTime_s.Value = ValidTime;
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (!inUpSpeed)
            return;
        ValidTime_s.Value -= dt;
        inUpSpeed = ValidTime_s.Value > Number.zero;
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount) =>
        IsActive && (index != 0 || inUpSpeed) && specials.Find(param, buffID, index) is { } spec ? Changed(value, spec) * m_fixed : value;
}

/// <summary>The pass knocks over a defender in its way and still arrives.</summary>
[Kind(BName.DestructionPass, starts: BState.InActive), Gives(To.Team)]
public sealed class TalentBuff_DestructionPass(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer);

    readonly SkillRates skill = new(player, talentId, GameConst.DESTRUCTION_PASS);
    readonly List<Number> _passAngle = new TalentRow(talentId).Numbers(TalentConditionParamID.MultCondition);
    readonly Number _passDistMin = new TalentRow(talentId).Value(TalentConditionParamID.PassDistMin);
    readonly Number _passDistMax = new TalentRow(talentId).Value(TalentConditionParamID.PassDistMax);

    bool isProcessingHit;
    Player? targetCatcher;

    /// <summary>Seconds until the ball reaches the defender.</summary>
    public Number hitTime;
    public Player? hitDefender;

    public Number GetDestructionPassTime() => hitTime;

    public Player? GetHitDefender() => hitDefender;

    public bool GetTalentActive() => IsActive;

    public void SetTalentActive(bool active) => SetActive(active);

    public bool JudgePassDist(Player? target)
    {
        SetState(BState.InActive);
        if (target == null)
            return false;
        var distance = m_player.GetDistToOther(target);
        Debug.LogFormat("----JudgePassDist m_name {0} ,m_player {1} -> targetPlayer {2} , toTargetDist {3} , _passDistMin {4} , _passDistMax {5}",
            m_name, m_player, target, distance, _passDistMin, _passDistMax);
        return _passDistMin <= distance && distance <= _passDistMax;
    }

    public bool TryActiveBuff()
    {
        SetActive(CanTriggerDestructionPass());
        return IsActive;
    }

    bool CanTriggerDestructionPass()
    {
        if (!skill.IsLearned)
            return false;
        var random = match.m_random.value;
        Debug.LogFormat("毁灭传球概率 显示 ：random {0} 额外概率：{1} 基础概率：{2}", random, skill.ExtraRate, skill.Rate);
        return random <= skill.Total;
    }

    /// <summary>True when the catcher is too far to the side for the holder to throw this pass.</summary>
    public bool IsDefenderFacing(Player? catcher)
    {
        if (catcher == null)
            return false;
        var angle = Vector3.Angle(m_player.forward, m_player.GetDirToOther(catcher));
        var limit = _passAngle.AtLevel(System.Math.Max(skill.Level, 1));
        if (Debug.IsRead)
            Debug.LogFormat("----毁灭传球--技能生效--开始计算角度--传球面朝方向到接球人角度: {0} passBallAngle {1} StackTrace : {2}", angle, limit,
                Environment.StackTrace);
        return angle > limit;
    }

    /// <summary>The rival nearest to the catcher, if one is near enough to be hit.</summary>
    public bool FindAndHitDefender(Player? catcher, out Player? defender)
    {
        defender = null;
        if (catcher == null || !IsActive || IsDefenderFacing(catcher))
            return false;
        var nearest = Number.max;
        foreach (var rival in m_player.rivalTeam)
        {
            var distance = rival.GetDistToOther(catcher);
            if (distance > workDistance || distance >= nearest)
                continue;
            nearest = distance;
            defender = rival;
        }
        return defender != null;
    }

    public bool ProcessDestructionPass(Player? catcher, Player? defender, UBasketball? ball)
    {
        if (catcher == null || defender == null || ball == null || !IsActive)
            return false;
        isProcessingHit = true;
        hitDefender = defender;
        targetCatcher = catcher;
        hitTime = MatchUtils.HorizonalDistance(m_player.position, defender.position) / m_player.m_speedPassBall;
        Pass(ball, catcher, defender);
        ActiveTalent(m_player, null, m_buffID);
        return true;
    }

    public override void GameUpdate(Number dt)
    {
        base.GameUpdate(dt);
        if (!isProcessingHit || hitDefender == null || targetCatcher == null)
            return;
        hitTime -= dt;
        if (hitTime > Number.zero || match.mCurScene.mBall is not { } ball)
            return;

        KnockDown(hitDefender);
        Pass(ball, targetCatcher, null);
        targetCatcher.Buff<FeedBackBuff_DestructionPass>()?.SetTalentState();
        isProcessingHit = false;
        hitDefender = null;
        targetCatcher = null;
    }

    static void KnockDown(Player defender)
    {
        if (defender.m_StateMachine.GetState(State.eKnocked) is not PlayerState_Knocked knocked)
            return;
        knocked.m_bDestructionPas = true;
        defender.isBeDestructionPassHit = true;
        defender.m_StateMachine.SetState(knocked);
    }

    void Pass(UBasketball ball, Player catcher, Player? interceptor) =>
        ball.OnPass(m_player, catcher, Vector3.zero, interceptor, skill.Skill, BallState.eUseBall_Pass, false);
}

/// <summary>Whoever catches such a pass is faster for a while.</summary>
[Kind(BName.FeedBackBuff_DestructionPass, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_DestructionPass(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    readonly Number _validTime = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime);

    public void SetTalentState()
    {
        SetState(BState.Active, _validTime);
        ActiveTalent(m_player, null, buffID);
    }
}

/// <summary>Active for a while when the holder gets exhausted; again only after his stamina has been full.</summary>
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

/// <summary>Protects from being pushed down.</summary>
[Kind(BName.StrongBodyToBoxout, starts: BState.Active, resets: false)]
public sealed class TalentBuff_StrongBodyToBoxout(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>This role pushes everybody.</summary>
    const uint UNSTOPPABLE_ROLE = 1012;

    public static bool CheckSkillBuffActive(Player? player, Player? opponent) => player != null && opponent != null
        && player.m_roleInfo.id != UNSTOPPABLE_ROLE && opponent.IsActive(BName.StrongBodyToBoxout);
}

/// <summary>Tears a lost rebound from the hands of the winner.</summary>
[Kind(BName.StrongerSanctions, starts: BState.InActive)]
public sealed class TalentBuff_StrongerSanctions(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    static readonly PerMatch<HedgingHelper> _strongerSanctionsHedging = new(() => new("StrongerSanctionsRate"));

    readonly SkillRates skill = new(player, talentId, GameConst.STRONGER_SANCTIONS);
    readonly Number _distToPlayer = new TalentRow(talentId).Value(TalentConditionParamID.DistToPlayer);
    readonly Number _strongerSanctionsPara = ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttribute("para", "StrongerSanctionsPara");

    public override void OnEnterState(PlayerState? last, PlayerState state)
    {
        if (state.m_eState == State.eRebound && MatchPhase != MatchState.State.eTipOff)
            SetState(BState.Active);
    }

    public override void OnExitState(PlayerState state)
    {
        if (state.m_eState == State.eRebound)
            SetState(BState.InActive);
    }

    public bool GetActiveRate(Player winner, UBasketball ball)
    {
        if (!IsActive || winner.m_team == m_player.m_team
            || winner.CurState() is State.eReboundingBall or State.eFollowingLayup or State.eFollowingDunk
            || MatchUtils.HorizonalDistance(m_player.position, ball.position) > _distToPlayer)
            return false;

        Number advantage = m_player.Attribute("rebound", "addn_rebound") - winner.Attribute("rebound", "addn_rebound");
        if (match.m_random.value >= Bounded(advantage * _strongerSanctionsPara, _strongerSanctionsHedging) + skill.Total || !skill.IsLearned)
            return false;
        ActiveTalent(m_player, null, m_buffID);
        return true;
    }

    /// <summary>Whether the holder keeps the ball that he has torn away. This needs the fully strengthened skill.</summary>
    public bool IsGrabBall()
    {
        if (skill.Skill is not { } sanctions || sanctions.strengthLevel < sanctions.skill.maxLevel)
            return false;
        var rate = ApplyTalent(SkillSpecParam.eStrongerSanctionsGrabBallRate, m_buffID, PrecNumber.zero, 0);
        var random = match.m_random.value;
        Debug.LogFormat("---- IsGrabBall rate{0}  curRate {1}", rate, random);
        return rate >= random;
    }
}
