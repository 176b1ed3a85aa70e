using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match;

[Kind(BName.AddShootRateByPass, starts: BState.Active, resets: false), Gives(To.Team, credited: true)]
public sealed class TalentBuff_AddShootRateByPass(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);
}

/// <summary>Whoever catches the pass of a holder shoots better for a while, once, unless he passes on.</summary>
[Kind(BName.FeedBack_AddShootRateByPass, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_AddShootRateByPass(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.ePass && IsActive)
            SetState(BState.None);
        else if (animEvent == AnimEvent.eCatchPassBall && match.mCurScene.mBall?.m_passer is { } passer
            && passer.m_team == m_player.m_team && passer.IsActive(BName.AddShootRateByPass))
            SetState(BState.Active, TalentBuff_AddShootRateByPass.ValidTime);
    }
}

/// <summary>Only marks the passer: the bonus is with those who catch.</summary>
[Kind(BName.BestAssist, starts: BState.Active, timed: true), Gives(To.Mates)]
public sealed class TalentBuff_BestAssist(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>A bonus for a while after a holder's pass, as long as the catcher attacks with the ball.</summary>
[Kind(BName.FeedBack_BestAssist, starts: BState.InActive, timed: true)]
public sealed class FeedBack_BestAssist(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);

    protected override bool? ActiveWhile => Attacks && m_player.m_bWithBall ? null : false;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.eCatchPassBall && match.mCurScene.mBall?.m_passer?.Buff<TalentBuff_BestAssist>() != null)
            SetState(BState.Active, ValidTime);
    }
}

/// <summary>The holder's passes can't be intercepted, and help whoever catches them.</summary>
[Kind(BName.Corvalt, starts: BState.Active), Gives(To.Team)]
public sealed class TalentBuff_Corvalt(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Changes one number of a player who has caught a holder's pass.</summary>
[Kind(BName.FeedBack_Corvalt, starts: BState.None)]
public sealed class FeedBackBuff_Corvalt(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.ePass && m_player.IsActive(BName.FeedBack_AddShootRateByPass))
            SetState(BState.None);
        else if (animEvent == AnimEvent.eCatchPassBall && match.mCurScene.mBall?.m_passer is { } passer
            && passer.m_team == m_player.m_team && passer.IsActive(BName.Corvalt))
            SetState(BState.Active);
    }
}

/// <summary>A team-mate's pass, or a crossover of his own, helps the holder's next attempt.</summary>
[Kind(BName.OppositesAttract, starts: BState.Active), Gives(To.Team)]
public sealed class TalentBuff_OppositesAttract(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter ValidTime = new(TalentConditionParamID.ValidTime);
}

/// <summary>
/// A crossover of the talent's holder, or a team-mate's pass to him, changes the next number that is asked for. Which value
/// of the row applies depends on the event, not on that number: one for the crossover, or one by the passer's gender.
/// </summary>
[Kind(BName.FeedBack_OppositesAttract, starts: BState.None, timed: true)]
public sealed class FeedBackBuff_OppositesAttract(Player player, uint talentId, Number factor) : OneUseFeedback(player, talentId, factor)
{
    SkillSpecParam bonus = SkillSpecParam.eShoot_rate;

    public override void OnEvent(AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == AnimEvent.ePass && IsActive)
            SetState(BState.None);
        else if (animEvent == AnimEvent.eCrossOver && sender == m_player)
            Start(SkillSpecParam.eCrossAddShootRate);
        else if (animEvent == AnimEvent.eCatchPassBall && match.mCurScene.mBall?.m_passer is { } passer && passer.m_team == m_player.m_team)
            Start(passer.m_gender == GenderType.GT_FEMALE ? SkillSpecParam.eShoot_rate : SkillSpecParam.eAnti_disturb);
    }

    void Start(SkillSpecParam param)
    {
        bonus = param;
        if (m_player.IsActive(BName.OppositesAttract))
            SetState(BState.Active, TalentBuff_OppositesAttract.ValidTime);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount) =>
        base.ApplyFeedBackTalent(bonus, value, index, stackCount);
}

/// <summary>Whoever catches the holder's pass is better for a while; the holder himself grows with each of his assists.</summary>
[Kind(BName.LeaderTime, starts: BState.Active, greeting: ">>>>>, LeaderTime.ctor")]
public sealed class TalentBuff_LeaderTime : TalentBuff, GameScene.IListener
{
    readonly uint _buffCatch;
    readonly uint _buffSelf;
    Number _catcherBuffDuration;

    public TalentBuff_LeaderTime(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        var row = new TalentRow(talentId);
        _buffCatch = (uint)(int)row.Special(SkillSpecParam.eExtraBuffId1);
        _buffSelf = (uint)(int)row.Special(SkillSpecParam.eExtraBuffId2);
        if (match.mCurScene.mBall is { } ball)
            ball.onCatch += OnCatch;
        else
            match.mCurScene.AddListener(this, 0);
    }

    /// <summary>A role's own talents are built before the ball.</summary>
    void GameScene.IListener.OnBallCreated(UBasketball ball) => ball.onCatch += OnCatch;

    public void OnCatch(UBasketball ball)
    {
        if (!IsActive)
            return;
        Debug.LogFormat(">>>>>, LeaderTime.OnCatch, Passer:{0} Catcher:{1}", ball.m_passer, ball.m_catcher);
        if (ball.m_passer != m_player || ball.m_catcher is not { } catcher)
            return;
        if (catcher.Buff<FeedBack_LeaderTimeCatcher>() is { } buff)
        {
            // The catcher may have it from a team-mate with the same talent, before this holder has given any.
            buff.SetState(BState.Active, _catcherBuffDuration > Number.zero ? _catcherBuffDuration : buff.duration);
            return;
        }
        catcher.m_buffSystem.AddFeedBackBuff(_buffCatch, catcher, Number.one);
        if (catcher.Buff<FeedBack_LeaderTimeCatcher>() is { } added)
            _catcherBuffDuration = added.m_duration;
    }

    public override void OnPlayerEvent(Player.EventType eventType)
    {
        if (eventType != Player.EventType.Assist || !IsActive)
            return;
        if (m_player.Buff<FeedBack_LeaderTimeSelf>() is { } buff)
            buff.Stack++;
        else
            m_player.m_buffSystem.AddFeedBackBuff(_buffSelf, m_player, Number.one);
    }
}

/// <summary>Whoever has caught the pass of a holder runs faster and shoots better, as long as the time runs and he keeps the ball.</summary>
[Kind(BName.FeedBack_LeaderTimeCatcher, timed: true, greeting: ">>>>>, LeaderTimeCatcher.ctor")]
public sealed class FeedBack_LeaderTimeCatcher : FeedBackTalentBuff
{
    public FeedBack_LeaderTimeCatcher(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        duration = new TalentRow(talentId).Value(TalentConditionParamID.ValidTime);
        SetState(BState.Active, duration);
    }

    public Number duration { get; }

    protected override bool? ActiveWhile => IsActive && !m_player.m_bWithBall ? false : null;
}

/// <summary>Changes a value once for each assist, every change building on the one before.</summary>
[Kind(BName.FeedBack_LeaderTimeSelf, starts: BState.Active, greeting: ">>>>>, LeaderTimeSelf.ctor")]
public sealed class FeedBack_LeaderTimeSelf(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    public int Stack { get; set; } = 1;

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        for (var i = 0; i < Stack; i++)
            value = base.ApplyFeedBackTalent(param, value, index, 1);
        return value;
    }
}

/// <summary>
/// When the holder is about to lose the ball, he may still pass it to a team-mate near by. The more control he has, the
/// later in the row is the chance that applies.
/// </summary>
[Kind(BName.limitPass, starts: BState.None)]
public sealed class TalentBuff_limitPass : AffectTalentBuff
{
    public static readonly SharedParameter workDistance = new(TalentConditionParamID.DistToPlayer, Number.max);

    /// <summary>Thresholds of control, sorted. The chances keep the order of the row.</summary>
    readonly List<Number> opposingParm = [];
    readonly List<Number> propbroParm = [];

    public TalentBuff_limitPass(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        foreach (var (threshold, chance) in new TalentRow(talentId).Pairs(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN))
        {
            opposingParm.Add(Number.Parse(threshold));
            propbroParm.Add(chance);
        }
        ListSort.Sort(opposingParm, (a, b) => a.CompareTo(b));
    }

    public Player? CurPassTartget { get; private set; }

    public Player? GetCurPassTartget() => CurPassTartget;

    public bool TryActiveBuff()
    {
        if (!m_player.m_bWithBall)
            return false;
        if (opposingParm.Count == 0)
        {
            Debug.LogError("opposingParm和propbroParm参数数量不匹配或无配置");
            return false;
        }

        var control = AttrHelper.GetControlNumber(m_player, (uint)m_player.Attribute("control"));
        var level = opposingParm.FindIndex(threshold => (Number)control < threshold);
        if (level < 0)
            level = opposingParm.Count - 1;

        CurPassTartget = FindReceiver();
        var random = match.m_random.value;
        if (CurPassTartget == null || propbroParm[level] < random)
        {
            SetState(BState.InActive);
            return false;
        }
        Debug.LogFormat("2207 当前控球值：{0}，匹配阈值：{1}，对应系数：{2} 当前随机值{3} 当前是否有队友在距离内 {4} 传球对象 {5}", control, opposingParm[level],
            propbroParm[level], random, true, CurPassTartget);
        SetState(BState.Active);
        return true;
    }

    Player? FindReceiver()
    {
        foreach (var mate in m_player.m_team)
            if (mate != m_player && mate.CurState() is not (State.eFallGround or State.eRebound or State.eBlock)
                && m_player.GetDistToOther(mate) < workDistance)
                return mate;
        return null;
    }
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

/// <summary>Whoever catches a pass that has knocked over a defender is faster for a while.</summary>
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
