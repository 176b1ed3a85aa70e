namespace Courtlark.Match;

/// <summary>Catches a pass, as a rule while running or standing on.</summary>
public sealed class PlayerState_Catch : PlayerState
{
    Number m_eventTime;
    bool m_eventHandled;

    public PlayerState_Catch(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eCatch;
        m_mapAnimType.Add(AnimType.N_TYPE_0, "runcatchball");
        m_mapAnimType.Add(AnimType.N_TYPE_1, "runcatchballR");
        m_mapAnimType.Add(AnimType.N_TYPE_2, "runcatchballL");
        m_mapAnimType.Add(AnimType.N_TYPE_3, "runcatchballBL");
        m_mapAnimType.Add(AnimType.N_TYPE_4, "runcatchballBR");
        m_mapAnimType.Add(AnimType.N_TYPE_5, "runJumpCatchBallLHand");
        m_mapAnimType.Add(AnimType.N_TYPE_6, "runJumpCatchBallRHand");
        m_mapAnimType.Add(AnimType.N_TYPE_7, "jieqiujiangzhi");
        m_mapAnimType.Add(AnimType.N_TYPE_8, "jieqiumiss");
    }

    public override string[] GetMixingAnimationList() =>
    [
        m_mapAnimType[AnimType.N_TYPE_0],
        m_mapAnimType[AnimType.N_TYPE_1],
        m_mapAnimType[AnimType.N_TYPE_2],
        m_mapAnimType[AnimType.N_TYPE_3],
        m_mapAnimType[AnimType.N_TYPE_4],
    ];

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_animType = m_player.m_catchHelper.catchAnimType;
        m_curAction = GetOwnClip(m_animType);
        if (m_player.m_catchHelper.isJumpCatch)
        {
            if (m_ball?.m_actor is { } passer)
                m_player.FaceTo(passer.position);
            m_player.animMgr.Play(m_curAction, true);
            m_player.animMgr.GetRootMotion(m_curAction).Reset();
        }
        else
        {
            m_player.animMgr.CrossFadeOverlay(m_curAction, false);
        }
        m_eventTime = GetKeyFrameTime("OnCatch");
        m_eventHandled = false;
        m_player.m_eHandWithBall = m_animType switch
        {
            AnimType.N_TYPE_1 or AnimType.N_TYPE_4 or AnimType.N_TYPE_5 => Player.HandWithBall.eLeft,
            AnimType.N_TYPE_8 => Player.HandWithBall.eNone,
            _ => Player.HandWithBall.eRight,
        };
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_player.m_toSkillInstance != null)
        {
            _UpdatePassiveStateTransaction(m_player.m_toSkillInstance);
            return;
        }
        var playTime = m_player.animMgr.curPlayInfo?.time ?? Number.zero;
        if (!m_eventHandled && playTime + fDeltaTime >= m_eventTime)
            HandleCatch();
    }

    /// <summary>A pass is always caught or missed, even when the state is left before the clip has got that far.</summary>
    public override void OnExit()
    {
        foreach (var player in m_match.playerMgr.m_Players)
            player.m_enablePickupDetector = true;
        m_player.m_bToCatch = false;
        m_player.m_bMovedWithBall = false;
        if (m_eventHandled)
            return;
        Debug.LogWarning("没能接到球，接球帧可能被溶掉了。请从日志查看动作切换信息。");
        HandleCatch();
    }

    /// <summary>A catch plays to its end; its clip only covers the upper body.</summary>
    protected override Number _GetActionDoneTime(string fromAction, string toAction) => GetClipDuration();

    protected override void _OnActionDone()
    {
        if (m_stateMachine.IsRunning)
            m_stateMachine.SetState(State.eRun, true);
        else
            m_stateMachine.SetState(State.eHold);
    }

    void HandleCatch()
    {
        m_eventHandled = true;
        if (m_ball is not { } ball)
        {
            Debug.LogError("Catch: unable to find ball.");
            return;
        }
        var passer = ball.m_passer;
        if (ball.m_castedSkill != null)
            passer?.mStatistics.SkillUsageSuccess(ball.m_castedSkill.skill.id, true);
        if (m_animType == AnimType.N_TYPE_8 && passer != null)
        {
            Debug.LogFormat("OnMissCatch: {0}", m_time);
            ball.OnMissCatch(passer, m_player);
        }
        else
        {
            m_player.GrabBall(ball, true);
            m_player.Raise(PlayerActionEventHandler.AnimEvent.eCatchPassBall);
            Debug.LogFormat("OnCatch: {0}", m_time);
        }
    }
}

/// <summary>Picks up a loose ball. The detector chooses the ball and the pose before entry.</summary>
public sealed class PlayerState_Pickup : PlayerState
{
    UBasketball? _ballToPickup;
    Number m_eventTime;
    bool m_eventHandled;

    public PlayerState_Pickup(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.ePickup;
        m_animType = AnimType.B_TYPE_0;
        m_mapAnimType.Add(AnimType.B_TYPE_0, "pickuphigh");
        m_mapAnimType.Add(AnimType.B_TYPE_1, "pickup");
        m_mapAnimType.Add(AnimType.B_TYPE_2, "pickuplow");
        m_mapAnimType.Add(AnimType.B_TYPE_3, "pickWithFoot");
    }

    public UBasketball? m_ballToPickup
    {
        get => _ballToPickup;
        set
        {
            _ballToPickup = value;
            Debug.LogFormat("Set ballToPickup to id:{0} player:{1}", value?.m_id.ToString() ?? "null", m_player);
        }
    }

    public override string[] GetMixingAnimationList() =>
        [m_mapAnimType[AnimType.B_TYPE_0], m_mapAnimType[AnimType.B_TYPE_1], m_mapAnimType[AnimType.B_TYPE_2]];

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_curAction = GetOwnClip(m_animType);
        if (m_animType == AnimType.B_TYPE_3)
            CrossFadeAction(rootMotion: true);
        else
            m_player.animMgr.CrossFadeOverlay(m_curAction, false);
        m_eventHandled = false;
        m_eventTime = GetKeyFrameTime("OnPickUp");
        if ((m_ballToPickup ?? m_ball) is { } ball)
            ball.m_picker = m_player;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_eventHandled || m_time <= m_eventTime || m_stateMachine.m_curState != this)
            return;
        m_eventHandled = true;
        if (m_ballToPickup is not { } ball)
        {
            Debug.LogErrorFormat("PlayerState_Pickup, ballToPickup is null. {0}", m_player);
            return;
        }
        var wasLoose = ball.m_ballState == BallState.eLoseBall;
        m_player.GrabBall(ball, false);
        if (wasLoose)
            m_player.mStatistics.floor_ball++;
        m_player.Raise(PlayerActionEventHandler.AnimEvent.ePickupBall);
    }

    public override void OnExit()
    {
        base.OnExit();
        m_animType = AnimType.B_TYPE_0;
        if ((m_ballToPickup ?? m_ball) is { } ball)
            ball.m_picker = null;
        m_ballToPickup = null;
    }

    protected override void _OnActionDone()
    {
        if (m_stateMachine.IsRunning || m_animType == AnimType.B_TYPE_3 && m_player.m_moveType == MoveType.eMT_Run)
            m_stateMachine.SetState(State.eRun, true);
        else
            m_stateMachine.SetState(State.eHold);
    }
}

/// <summary>The ball holder whom a steal has succeeded against.</summary>
public sealed class PlayerState_Stolen : PlayerState
{
    /// <summary>Somebody has to pick the ball up; false when the thief has it at once.</summary>
    public bool m_bLostBall = true;

    public PlayerState_Stolen(PlayerStateMachine owner, GameMatch match) : base(owner, match)
    {
        m_eState = State.eStolen;
        m_mapAnimType.Add(AnimType.B_TYPE_0, "stolen");
    }

    public override void OnEnter(PlayerState? lastState)
    {
        base.OnEnter(lastState);
        m_player.m_dir = -1;
        m_player.Raise(PlayerActionEventHandler.AnimEvent.eStolen);
        PlayAction(AnimType.B_TYPE_0);
    }

    public void OnLostBall()
    {
        if (m_bLostBall)
            m_player.OnLostBall();
    }

    public override void OnExit()
    {
        m_player.m_lostBallContext = default;
        m_bLostBall = true;
    }

    protected override void _OnActionDone() => m_stateMachine.SetState(State.eStand);
}
