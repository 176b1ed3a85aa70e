using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

/// <summary>
/// Passes the ball to a team-mate. Whether a defender intercepts the pass is decided on entry; the ball leaves the hands
/// at the clip's key frame.
/// </summary>
public class PlayerState_Pass : PlayerState_Skill
{
    const uint TALENT_SUCCESS_GRAB_PASS = 1009;

    static readonly PerMatch<HedgingHelper> passHedging = new(() => new("Pass"));

    static readonly PerMatch<PrecNumber> interceptionFixedRatio =
        new(() => ConfigManager.Instance.GetConfig<HedgingConfig>().GetAttrFixedRatio("InterceptionFixed"));

    static readonly string[] mixingAnimations =
    [
        "passBallLRChest", "passL", "passR", "passOne", "passjiao", "passBallLRHead", "passBounce", "passBounceR",
        "passBounceRL", "passback", "RebtouchPass", "pass_ruin", "shootvolleyball2",
    ];

    /// <summary>Where the interceptor meets the ball; counts only together with him.</summary>
    public Vector3 m_interceptedPos;
    public Player? m_interceptor;
    public Player? passTarget;
    public Number eventPassTime;
    public bool eventHandled;
    TalentBuff_DestructionPass? _destructionBuff;
    bool _isActiveDestructionBuff;

    public PlayerState_Pass(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
        m_eState = State.ePass;
        AnimType[] types =
        [
            AnimType.B_TYPE_0, AnimType.B_TYPE_1, AnimType.B_TYPE_2, AnimType.B_TYPE_3, AnimType.B_TYPE_4, AnimType.B_TYPE_5,
            AnimType.B_TYPE_6, AnimType.B_TYPE_7, AnimType.B_TYPE_8, AnimType.B_TYPE_9, AnimType.N_TYPE_1, AnimType.N_TYPE_2,
            AnimType.N_TYPE_3,
        ];
        for (var i = 0; i < types.Length; i++)
            m_mapAnimType[types[i]] = mixingAnimations[i];
        m_animType = AnimType.B_TYPE_0;
    }

    /// <summary>How safely a far throw of this passer is caught.</summary>
    public Number passFactor { get; set; }

    public static bool IsFarThrow(uint skillId) => skillId is 7301 or 7302;

    public override string[] GetMixingAnimationList() => mixingAnimations;

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        m_player.m_useBallTime = Number.zero;
        m_player.m_useBallTimeFor14 = Number.zero;
        passTarget = m_player.m_passTarget;
        if (passTarget is not { } catcher)
        {
            m_stateMachine.SetState(State.eStand);
            Debug.LogError("No pass target but in playerstate_pass");
            return;
        }

        _destructionBuff = m_player.Buff<TalentBuff_DestructionPass>();
        m_interceptor = null;
        if (Debug.logEnabled)
            Debug.LogFormat("Pass skill: {0} ({1} {2}) pos:{3} action:{4} passTarget:{5} {6} dist:{7}", m_player, skill.skill.id,
                skill.skill.name, m_player.position, m_curAction, catcher, catcher.position, m_player.GetDistToOther(catcher));

        Number pass = m_player.Attribute("pass");
        passFactor = new Number(0, 100) + pass / (800 + pass);
        if (Player.GetSkillSpecialAttribute(SkillSpecParam.ePass_face_to_target, skill) is { } face && (int)face.value == 1)
            m_player.FaceTo(catcher.position);
        if (skill.curInput.moveDir == EDirection.eForward)
            m_player.FaceTo(catcher.position);

        m_player.m_ball?.SetPassSpeed(m_player, skill);
        TryDestructionPass(skill, catcher);
        if (m_player.m_defenseTarget != null && !IsProtected() && !IsFarThrow(skill.skill.id) && !_isActiveDestructionBuff)
            FindInterceptor(m_player.m_defenseTarget.m_team, catcher);

        if (m_player.m_isReboundingPass)
        {
            m_player.m_stamina.ConsumeStamina(m_player.ApplyBuff(
                SkillBuff.BName.ReboundingPassAndBoxout, SkillSpecParam.eReboundingBallPassStamina, Number.zero));
        }
        var passAttribute = 0u;
        m_player.GetSkillAttribute(skill)?.TryGetValue("pass", out passAttribute);
        catcher.m_catchHelper.SetCatchMotionByPasser(m_player, passAttribute);

        if (m_stateMachine.IsMatchRunPassCondition(skill))
            m_player.animMgr.CrossFadeOverlay(m_curAction, false);
        else
            m_player.animMgr.Play(m_curAction, false);
        eventPassTime = GetKeyFrameTime("OnPass");
        eventHandled = false;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill is not { } skill || eventHandled)
            return;
        if (m_player.ClipTime() + fDeltaTime < eventPassTime)
            return;
        if (!_OnPass(skill))
            CallOffInterception();
        eventHandled = true;
    }

    protected override void _OnActionDone()
    {
        if (!m_stateMachine.IsRunning)
            m_player.m_moveType = MoveType.eMT_Stand;
        base._OnActionDone();
    }

    public override void OnExit()
    {
        base.OnExit();
        if (!eventHandled)
            CallOffInterception();
        m_player.m_passTarget = null;
        m_player.m_isReboundingPass = false;
    }

    bool IsProtected() =>
        m_player.IsActive(SkillBuff.BName.ProtectBallUnderBasket)
        || m_player.IsActive(SkillBuff.BName.Corvalt)
        || m_player.IsActive(SkillBuff.BName.AccumulatePowerHit);

    void TryDestructionPass(SkillInstance skill, Player catcher)
    {
        _isActiveDestructionBuff = false;
        if (_destructionBuff == null)
            return;
        if (IsFarThrow(skill.skill.id) || !_destructionBuff.JudgePassDist(catcher))
        {
            _destructionBuff.SetState(SkillBuff.BState.InActive);
            return;
        }
        _isActiveDestructionBuff = _destructionBuff.TryActiveBuff();
        if (!_destructionBuff.IsDefenderFacing(catcher))
        {
            m_animType = AnimType.N_TYPE_2;
            m_curAction = m_mapAnimType[m_animType];
        }
    }

    /// <summary>Asks the defenders, nearest first; the first who reaches the ball goes for it at once.</summary>
    void FindInterceptor(Team defenders, Player catcher)
    {
        foreach (var defender in defenders.GetSortedPlayersByDistance(m_player, true))
        {
            if (defender.m_skillSystem.GetSkillList(Command.Interception, EDirection.eNone, InputDirType.eBasket) is [var skill, ..]
                && IsInReach(defender, skill, catcher)
                && WinsBall(defender)
                && TryIntercept(defender, skill, catcher))
                return;
        }
    }

    /// <summary>The defender stands between the two, near enough to the line of the pass.</summary>
    bool IsInReach(Player defender, SkillInstance skill, Player catcher)
    {
        var toCatcher = m_player.GetDirToOther(catcher);
        var toDefender = m_player.GetDirToOther(defender);
        if (Vector3.Dot(toCatcher, toDefender) < Number.zero || Vector3.Dot(catcher.GetDirToOther(defender), -toCatcher) < Number.zero)
            return false;
        var distance = m_player.GetDistToOther(defender) * Math.Sin(Vector3.AngleRad(toCatcher, toDefender));
        Debug.LogFormat("Player id: {0} distance to plane: {1}", m_player.m_id, distance);

        var reach = skill.Spec(SkillSpecParam.eInterception_dist);
        if (defender.Bonus("interception_range") is not 0 and var range)
        {
            var bonus = (Number)((PrecNumber)range * interceptionFixedRatio.Value);
            reach += bonus;
            Debug.LogFormat("===========截球加成距离:{0}", bonus);
        }
        if (defender.IsActive(SkillBuff.BName.AddInterceptionBallDist))
            reach = defender.ApplyBuff(SkillBuff.BName.AddInterceptionBallDist, SkillSpecParam.eInterception_dist, reach);
        reach = defender.ApplyBuff(SkillBuff.BName.CaptainTalentOverMatchTime, SkillSpecParam.eInterception_dist, reach);
        return distance <= reach;
    }

    bool WinsBall(Player defender)
    {
        var rate = passHedging.Value.Calc(
            defender.Attribute("interception", "addn_interception"), m_player.Attribute("pass", "addn_pass"), null);
        rate = defender.ApplyBuff(SkillBuff.BName.FeedBack_BigAndTall, SkillSpecParam.eInterception_pass_rate, rate);
        var value = m_match.m_random.value;
        Debug.LogFormat("Interception rate: {0} random value:{1} defenser:{2}", rate, value, defender);
        return value < rate;
    }

    bool TryIntercept(Player defender, SkillInstance skill, Player catcher)
    {
        if (defender.m_StateMachine.GetState(State.eInterception) is not PlayerState_Interception interception)
            return false;
        interception.m_passer = m_player;
        interception.m_catcher = catcher;
        interception.m_bGetBall = m_match.m_random.value < skill.Spec(SkillSpecParam.eInterception_get_ball_rate);
        if (!interception.CanIntercept(skill, m_player, catcher, out m_interceptedPos))
            return false;

        if (interception.m_bGetBall)
            defender.mStatistics.SetTalentMatchSuccessInfo(TALENT_SUCCESS_GRAB_PASS, 0);
        defender.m_toSkillInstance = skill;
        m_interceptor = defender;
        defender.m_StateMachine.SetState(interception);
        defender.m_toSkillInstance = null;
        defender.CountDecidingDefense();
        return true;
    }

    /// <summary>A pass that never leaves the hands must not leave the interceptor waiting for it.</summary>
    void CallOffInterception()
    {
        if (IsInterceptorWaiting)
            m_interceptor!.m_StateMachine.SetState(State.eStand);
        m_interceptor = null;
    }

    bool IsInterceptorWaiting =>
        m_interceptor?.m_StateMachine.m_curState is PlayerState_Interception waiting && waiting.m_passer == m_player;

    /// <returns>Whether the ball has left the hands.</returns>
    bool _OnPass(SkillInstance skill)
    {
        if (passTarget is not { } catcher || m_player.m_ball is not { } ball)
            return false;

        if (_destructionBuff != null && _destructionBuff.GetTalentActive()
            && _destructionBuff.FindAndHitDefender(catcher, out var hitDefender))
        {
            m_player.DropBall(Vector3.zero);
            ball.SetCatchet(catcher);
            _destructionBuff.ProcessDestructionPass(catcher, hitDefender, ball);
            m_player.Raise(AnimEvent.ePass);
            TriggerPostPassBuffs();
            return true;
        }

        TriggerPostPassBuffs();
        m_player.DropBall(Vector3.zero);

        // One who has been hit since will not be there.
        if (!IsInterceptorWaiting)
            m_interceptor = null;
        ball.OnPass(m_player, catcher, m_interceptedPos, m_interceptor, skill, BallState.eUseBall_Pass, true);
        m_player.Raise(AnimEvent.ePass);
        return true;
    }

    public void TriggerPostPassBuffs()
    {
        foreach (var rival in m_player.rivalTeam.m_members)
            rival.Buff<TalentBuff_ChaosSubsides>()?.TryActiveBuff(m_player);
        passTarget?.Buff<FeedBackBuff_AccumulatePowerHit>()?.TryActiveBuff();
    }
}
