using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>Reaches for the ball holder's ball. The attempt is decided at the clip's event.</summary>
public class PlayerState_Steal : PlayerState_Skill
{
    static readonly PerMatch<HedgingHelper> hedging = new(() => new("Steal"));

    /// <summary>Whether the last valid position for a steal was behind the holder's back.</summary>
    static readonly PerMatch<bool> isBackStealHonor = new(false);

    /// <summary>The thief takes the ball; otherwise he knocks it loose.</summary>
    public bool m_bGetBall;
    public Player? stealTarget;
    public bool m_success;
    readonly PseudoRandomGroup random = new();

    /// <summary>The last attempt came as far as the draw.</summary>
    public bool isEffectiveSteal;

    public PlayerState_Steal(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match) => m_eState = State.eSteal;

    /// <summary>These count over the whole match.</summary>
    public int count { get; set; }
    public int succCount { get; set; }
    public Number maxDist2Target { get; set; }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        stealTarget = null;
        count++;
        if (m_ball is { } ball)
            m_player.FaceTo(ball.position);
        CrossFadeAction(true);
    }

    public override void OnExit()
    {
        base.OnExit();
        m_bGetBall = false;
    }

    protected override void _OnActionDone()
    {
        if (m_player.m_bWithBall)
            m_stateMachine.SetState(State.eHold);
        else
            base._OnActionDone();
    }

    protected override string _OnIntepretAction(string lHandActionId, string rHandActionId)
    {
        if (m_ball is not { } ball)
        {
            Debug.LogWarningFormat("PlayerState_Steal.OnInterpretAction, ball is null. Cur MatchState:{0}", m_match.m_stateMachine.m_curState?.m_eState);
            return lHandActionId;
        }
        if (ball.m_owner is not { } holder)
        {
            Debug.LogWarningFormat("PlayerState_Steal.OnInterpretAction, ball owner is null. Cur MatchState:{0}", m_match.m_stateMachine.m_curState?.m_eState);
            return lHandActionId;
        }
        return Vector3.Angle(holder.right, holder.GetDirToOther(m_player)) > 90 ? lHandActionId : rHandActionId;
    }

    /// <summary>The hand is at the ball.</summary>
    public void OnSteal()
    {
        if (m_curExecSkill is not { } skill)
            return;
        m_success = _StealBall(skill, out var valid);
        Debug.LogFormat("----PlayerState_Steal  m_success : {0}  m_ball.m_owner : {1}  ", m_success, m_ball?.m_owner);
        var holder = m_ball?.m_owner;
        if (m_success && holder != null)
            CountSuccess(skill, holder);
        else if (holder != null)
            PunishFailure(holder);

        m_player.mStatistics.data.steal_times++;
        if (valid)
            m_player.mStatistics.data.valid_steal_times++;
        if (m_success && holder != null)
            MoveBall(holder);
        m_player.mStatistics.SkillUsageSuccess(skill.skill.id, m_success);
    }

    /// <summary>Whether the player stands where the skill can steal from the ball's holder.</summary>
    public static bool InStealPosition(Player player, UBasketball? ball, SkillInstance? skill)
    {
        var distance = Reach(SkillSpecParam.eSteal_dist, player, skill);
        var flyDistance = Reach(SkillSpecParam.eSteal_flydist, player, skill);
        if (flyDistance > Number.zero)
            return InSuitableFlyPostion(player, ball, flyDistance, distance);
        var backDistance = Reach(SkillSpecParam.eSteal_back_dist, player, skill);
        return backDistance > Number.zero
            ? InSuitablePostion(player, ball, backDistance, back: true)
            : InSuitablePostion(player, ball, distance, back: false);
    }

    /// <summary>Where to stand for a steal from the target.</summary>
    public static Vector3 GetStealPosition(Player target, SkillInstance? skill)
    {
        var backDistance = Reach(SkillSpecParam.eSteal_back_dist, null, skill);
        var position = backDistance > Number.zero
            ? target.position - target.forward * backDistance
            : target.position + target.forward * Reach(SkillSpecParam.eSteal_dist, null, skill);
        target.match.mCurScene.mGround.BoundInZone(ref position, true);
        return position;
    }

    /// <summary>The holder pulls the ball in and protects it; a skill gives him a clip for that.</summary>
    public static void EnterHold(Player holder)
    {
        if (holder.m_StateMachine.GetState(State.eHold) is not PlayerState_Hold hold)
            return;
        if (holder.ProtectBallMasterSkill is { } skill
            && holder.match.m_random.value < skill.Spec(SkillSpecParam.eStealed_Hold_Skill_Rate))
        {
            hold.protectSkillAction = holder.ParseAction(skill);
            holder.enterProtectBall = true;
        }
        holder.m_bMovedWithBall = true;
        holder.m_StateMachine.SetState(hold);
    }

    static Number Reach(SkillSpecParam param, Player? player, SkillInstance? skill)
    {
        if (Player.GetSkillSpecialAttribute(param, skill) is not { } spec)
            return Number.zero;
        return player == null ? spec.value : player.ApplyBuff(BName.StealMaster, param, spec.value);
    }

    static bool InSuitablePostion(Player player, UBasketball? ball, Number maxDistance, bool back)
    {
        if (ball?.m_owner is not { } holder)
            return false;
        var distance = MatchUtils.HorizonalDistance(player.position, holder.position);
        if (distance > maxDistance)
        {
            if (distance < 3)
                player.match.NotifyOnSkillFailed(player, Command.Steal, SkillFailReason.InvalidDist);
            Debug.LogFormat("Steal distance: {0} greater than {1}", distance, maxDistance);
            return false;
        }
        if (!back && !IsInFront(player, holder))
            return false;
        isBackStealHonor.Value = back;
        return true;
    }

    static bool InSuitableFlyPostion(Player player, UBasketball? ball, Number flyDistance, Number stealDistance)
    {
        if (ball?.m_owner is not { } holder)
            return false;
        var distance = MatchUtils.HorizonalDistance(player.position, holder.position);
        return distance > flyDistance || distance < stealDistance
            ? InSuitablePostion(player, ball, stealDistance, back: false)
            : IsInFront(player, holder);
    }

    static bool IsInFront(Player player, Player holder)
    {
        if (Vector3.Angle(holder.forward, holder.GetDirToOther(player)) <= 90)
            return true;
        player.match.NotifyOnSkillFailed(player, Command.Steal, SkillFailReason.InvalidAngle);
        return false;
    }

    bool _StealBall(SkillInstance skill, out bool valid)
    {
        valid = false;
        if (m_ball is not { m_owner: { } holder } ball)
            return false;
        stealTarget = holder;
        holder.enterProtectBall = false;
        isEffectiveSteal = false;
        if (!holder.m_bOnGround || holder.IsActive(BName.ProtectBallUnderBasket))
            return false;
        var state = holder.CurState() ?? State.eNone;
        var ratio = ConfigManager.Instance.GetConfig<StealConfig>().GetRatio(state);
        if (ratio == Number.zero)
        {
            Debug.LogFormat("Steal failed, state: {0}", state);
            return false;
        }
        if (ball.m_ballState != BallState.eUseBall || !InStealPosition(m_player, ball, skill))
        {
            Debug.Log("Steal failed.");
            return false;
        }

        var rate = CalcRate(skill, holder, ratio, out var counted);
        var value = m_match.m_random.value;
        Debug.LogWarningFormat(" Steal ball: stealRate: {0}   Random value: {1}", rate, value);
        valid = true;
        isEffectiveSteal = true;
        if (value > rate)
        {
            m_match.NotifyOnSkillFailed(m_player, Command.Steal, SkillFailReason.Prob);
            return false;
        }
        if (counted)
            random[holder].SumValue();
        return true;
    }

    Number CalcRate(SkillInstance skill, Player holder, Number ratio, out bool counted)
    {
        const SkillSpecParam stealRate = SkillSpecParam.eSteal_rate;
        var control = AttrHelper.GetControlNumber(holder, (Number)holder.Attribute("control", "addn_control"));
        var steal = m_player.ApplyBuff(BName.Nordask, stealRate, (uint)m_player.Attribute("steal")) + (uint)m_player.Addition("addn_steal");
        var rate = hedging.Value.Calc(steal, control, null);
        rate = Player.GetSkillSpecialAttribute(stealRate, skill).Adjust(rate) * ratio;
        counted = random[holder].AdjustRate(ref rate);
        rate = m_match.AdjustStealRate(m_player, holder, rate);
        rate = m_player.ApplyBuff(BName.FeedBack_StrongerBack, stealRate, rate);
        rate = Player.GetSkillSpecialAttribute(stealRate, holder.StrongBackSkill).Adjust(rate);
        rate = m_player.ApplyBuff(BName.StealMaster, stealRate, rate);
        return m_player.ApplyBuff(BName.FeedBack_BigAndTall, stealRate, rate);
    }

    void CountSuccess(SkillInstance skill, Player holder)
    {
        succCount++;
        maxDist2Target = Math.Max(maxDist2Target, m_player.GetDistToOther(holder));
        m_bGetBall = m_match.m_random.value < skill.Spec(SkillSpecParam.eSteal_get_ball_rate);
        holder.mStatistics.data.loose_ball++;
        holder.UpdatePlayerMVPScore(holder);
        holder.m_useBallTime = Number.zero;
        holder.m_useBallTimeFor14 = Number.zero;
        m_player.CountDecidingDefense();
    }

    /// <summary>Talents of the thief can still force the holder to stop.</summary>
    void PunishFailure(Player holder)
    {
        if (m_player.Buff<TalentBuff_MagicBreak>() is { } magic && magic.TryActiveBuff(holder, EnterHold))
        {
            if (m_ball is { m_ballState: BallState.eUseBall_Shoot } ball)
                ball.m_ballState = BallState.eUseBall;
            return;
        }
        if (!isEffectiveSteal)
            return;
        var chance = m_player.ApplyBuff(BName.EnterHoldLuck, SkillSpecParam.eStealed_Hold_Rate, Number.zero);
        if (m_match.m_random.value < chance && holder.CurState() is State.eRun or State.eStand)
            EnterHold(holder);
    }

    void MoveBall(Player holder)
    {
        if (m_bGetBall)
        {
            m_player.TakeBall(m_ball!, caught: false);
            m_player.Raise(AnimEvent.eStealGetBall);
            if (isBackStealHonor.Value)
                m_player.mStatistics.SetTalentMatchSuccessInfo(1015, 0);
        }
        else
        {
            var random = m_match.m_random;
            var position = m_ball!.position;
            position.y = new Number(0, 875) * m_player.scale.y;
            var angle = random.Range(20, 160);
            var side = random.Range(0, 2) == 0 ? -1 : 1;
            var speed = random.Range(2, 4);
            holder.m_lostBallContext.vInitPos = position;
            holder.m_lostBallContext.vInitVel = Quaternion.AngleAxis(angle, Vector3.up * side) * Vector3.forward * speed;
        }

        if (holder.m_StateMachine.GetState(State.eStolen) is PlayerState_Stolen stolen)
        {
            stolen.m_bLostBall = !m_bGetBall;
            holder.m_StateMachine.SetState(stolen);
        }
        m_player.Raise(AnimEvent.eSteal);
    }
}
