namespace Courtlark.Match;

/// <summary>Turns the events of a player's clips into what they do, and tells others what the player does.</summary>
public sealed class PlayerActionEventHandler
{
    public enum AnimEvent
    {
        eEnterState,
        eGoal,
        eNoGoal,
        ePrepareToShoot,
        eShoot,
        ePickupBall,
        eRebound,
        ePass,
        eCatch,
        eRequireBall,
        eDunk,
        eStolen,
        eSteal,
        eLayup,
        eBlock,
        eCrossOver,
        eCollided,
        eIntercepted,
        eHitGround,
        eLeaveGround,
        eBallGround,
        ePlayerGround,
        eStep,
        eRunSwitchHand,
        eRequireAlleyoop,
        eAlleyoop,
        eStealGetBall,
        eCatchPassBall,
        eFakePrepareShoot,
        ePickAndRoll,
        eRuthlessBlockade,
    }

    public interface IListener
    {
        void OnEvent(AnimEvent animEvent, Player sender, object? context) { }

        /// <summary>Told before the event itself.</summary>
        void PreEvent(AnimEvent animEvent, Player sender, object? context) { }
    }

    readonly ListenerList<IListener> _listeners = new();
    readonly Player _owner;
    readonly Dictionary<string, Action<object?>> eventTriggers;

    public PlayerActionEventHandler(Player owner)
    {
        _owner = owner;
        eventTriggers = new()
        {
            ["OnKnockedRecover"] = OnKnockedRecover,
            ["OnShoot"] = Nothing,
            ["OnLayupShot"] = Nothing,
            ["OnRebound"] = Nothing,
            ["OnFoot"] = Nothing,
            ["OnBallGrounded"] = OnBallGrounded,
            ["OnGround"] = OnGround,
            ["OnLeaveGround"] = OnLeaveGround,
            ["OnBeginShoot"] = OnBeginShoot,
            ["OnSteal"] = OnSteal,
            ["OnPickUp"] = Nothing,
            ["OnDunk"] = Nothing,
            ["OnLoseBall"] = Nothing,
            ["OnBlock"] = Nothing,
            ["OnStep"] = OnStep,
            ["OnPrepareToShoot"] = OnPrepareToShoot,
            ["OnPassBall"] = Nothing,
            ["OnCatchBall"] = OnCatchBall,
            ["OnRequireBall"] = Nothing,
            ["OnHipGrounded"] = OnHipGrounded,
            ["OnFaceToBasket"] = Nothing,
            ["BeginMove"] = Nothing,
            ["EndMove"] = Nothing,
            ["SwitchHand"] = SwitchHand,
            ["OnLostBall"] = OnLostBall,
            ["RotateToBasket"] = RotateToBasket,
            ["EndRotateToBasket"] = Nothing,
            ["BeginRotate"] = Nothing,
            ["EndRotate"] = Nothing,
            ["GrabBall"] = GrabBall,
        };
    }

    PlayerState? CurState => _owner.m_StateMachine.m_curState;

    /// <summary>What a clip event of that name does.</summary>
    public Action<object?>? GetEventTrigger(string funcName) => eventTriggers.GetValueOrDefault(funcName);

    public void AddListener(IListener? listener, int priority = 0) => _listeners.Add(listener, priority);

    public void RemoveListener(IListener? listener) => _listeners.Remove(listener);

    public void NotifyOnEvent(AnimEvent animEvent, Player sender, object? context = null) =>
        _listeners.Tell(animEvent, sender, context, static (listener, animEvent, sender, context) => listener.OnEvent(animEvent, sender, context));

    public void NotifyPreEvent(AnimEvent animEvent, Player sender, object? context = null) =>
        _listeners.Tell(animEvent, sender, context, static (listener, animEvent, sender, context) => listener.PreEvent(animEvent, sender, context));

    static void Nothing(object? _)
    {
    }

    void OnKnockedRecover(object? _)
    {
        if (CurState is PlayerState_Knocked knocked)
            knocked.m_bKnockedRecover = true;
    }

    void OnBallGrounded(object? _)
    {
        if (CurState is PlayerState_BackTurnRun turn)
            turn.OnBallGrounded();
        NotifyOnEvent(AnimEvent.eBallGround, _owner);
    }

    void OnGround(object? _)
    {
        _owner.m_bOnGround = true;
        CurState?.OnGround();
        NotifyOnEvent(AnimEvent.ePlayerGround, _owner);
    }

    void OnLeaveGround(object? _)
    {
        _owner.m_bOnGround = false;
        NotifyOnEvent(AnimEvent.eLeaveGround, _owner);
    }

    void OnBeginShoot(object? frameToShoot)
    {
        if (CurState is not PlayerState_Shoot shoot)
            return;
        if (uint.TryParse(frameToShoot as string, out var frame))
            shoot.BeginShoot(frame);
        else
            Debug.LogErrorFormat("Clip event OnBeginShoot needs the frame of the shot, not \"{0}\".", frameToShoot);
    }

    void OnSteal(object? _)
    {
        if (CurState is PlayerState_Steal steal)
            steal.OnSteal();
    }

    void OnStep(object? _) => NotifyOnEvent(AnimEvent.eStep, _owner);

    void OnPrepareToShoot(object? _)
    {
        if (CurState is PlayerState_PrepareToShoot { m_eState: PlayerState.State.ePrepareToShoot } prepare)
            prepare.OnPrepareToShoot();
    }

    void OnCatchBall(object? _) => NotifyOnEvent(AnimEvent.eCatch, _owner);

    void OnHipGrounded(object? _)
    {
        if (CurState is not PlayerState_FallLostBall fall)
            return;
        fall.m_step = PlayerState_FallLostBall.Step.eHipGrounded;
        NotifyOnEvent(AnimEvent.eHitGround, _owner);
    }

    void SwitchHand(object? _) => _owner.m_eHandWithBall = _owner.m_eHandWithBall switch
    {
        Player.HandWithBall.eLeft => Player.HandWithBall.eRight,
        Player.HandWithBall.eRight => Player.HandWithBall.eLeft,
        var none => none,
    };

    void OnLostBall(object? _)
    {
        if (CurState is PlayerState_Stolen stolen)
        {
            stolen.OnLostBall();
        }
        else if (!_owner.isLostPassBall)
        {
            _owner.OnLostBall();
        }
        else
        {
            PassLostBall();
            _owner.isLostPassBall = false;
        }
    }

    /// <summary>A player who would lose the ball throws it to a team-mate instead, when its talent names one.</summary>
    void PassLostBall()
    {
        if (_owner.Buff<TalentBuff_limitPass>() is not { CurPassTartget: { } target }
            || _owner.m_ball is not { } ball)
            return;

        var skill = _owner.m_skillSystem.GetBasicSkillsByCommand(Command.Pass) is [var first, ..] ? first : null;
        _owner.DropBall(Vector3.zero);
        ball.SetCatchet(target);
        _owner.m_passTarget = target;
        ball.OnPass(_owner, target, Vector3.zero, null, skill, BallState.eUseBall_Pass, true);
        NotifyOnEvent(AnimEvent.ePass, _owner);
    }

    void RotateToBasket(object? keyFrame)
    {
        if (keyFrame is not PlayerAnimAttribute.KeyFrame_RotateToBasket key || CurState is not { } state)
            return;

        var time = (Number)key.duration / key.frameRate;
        var direction = _owner.dirToBasket;
        if (key.rot_to == (int)RotateTo.eBackToBasket)
            direction = -direction;
        state.m_turningSpeed = Math.Deg2Rad(Vector3.Angle(_owner.forward, direction)) / time;
        state.m_rotateTo = (RotateTo)key.rot_to;
        state.m_rotateType = (RotateType)key.rot_type;
    }

    void GrabBall(object? _)
    {
        if (CurState is PlayerState_Block { m_success: false })
            return;
        var ball = _owner.match.mCurScene.mBall;
        ball?.m_owner?.DropBall(Vector3.zero);
        _owner.GrabBall(ball, false);
    }
}
