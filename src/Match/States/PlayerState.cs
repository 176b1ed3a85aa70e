namespace Courtlark.Match;

/// <summary>
/// What every player state shares: its clip, the commands it accepts, a simple motion model, turning toward a target,
/// combo windows and the test that ends its action. One object serves every use of a state during a match.
/// </summary>
public abstract partial class PlayerState
{
    /// <summary>Below this angle, in degrees, a turn is finished.</summary>
    static readonly Number FACING_TOLERANCE = new(0, 100);

    /// <summary>A stretch of a clip in which certain skills may interrupt it. The key frame belongs to all players, the flag to this state.</summary>
    public sealed class ComboWindow(PlayerAnimAttribute.KeyFrame_Combo keyFrame)
    {
        public readonly PlayerAnimAttribute.KeyFrame_Combo keyFrame = keyFrame;
        public bool valid;
    }

    /// <summary>What a player can do while he stands, runs or sprints.</summary>
    protected static readonly Command[] FieldCommands =
    [
        Command.Shoot, Command.CrossOver, Command.CrossTurn, Command.Dunk, Command.Layup, Command.Pass, Command.Defense,
        Command.Rebound, Command.RequireBall, Command.Steal, Command.PickAndRoll, Command.Block, Command.BodyThrowCatch,
        Command.BodyThrowCatchPass, Command.CutIn, Command.BackToBack, Command.Boxout, Command.FollowingDunk,
        Command.Alleyoop, Command.RequireAlleyoop, Command.ReboundingBall, Command.FakeAttackAndPass,
        Command.AlternateDribble, Command.FakeShootAndLayup, Command.CoverBack, Command.FollowingLayup,
    ];

    bool m_initialized;
    protected readonly GameMatch m_match;
    protected readonly UBasket m_basket;
    protected string m_curAction = "";
    protected Number m_time;
    protected Vector3 m_accelerate;

    /// <summary><see cref="m_speed"/> is relative to the player's facing, else to the court.</summary>
    protected bool m_bMoveForward = true;

    /// <summary>The action ends early enough to blend into the next clip, not when its clip stops.</summary>
    protected bool m_blendMode = true;
    protected Number m_actionDelayTime;
    protected int curStaminaCost;
    protected readonly HashSet<Command> m_validStateTransactions = [];

    protected PlayerState(PlayerStateMachine owner, GameMatch match)
    {
        m_stateMachine = owner;
        m_player = owner.m_owner;
        m_match = match;
        m_basket = match.mCurScene.mBasket;
    }

    public State m_eState { get; protected init; }
    public PlayerStateMachine m_stateMachine { get; }
    public Player m_player { get; }

    /// <summary>Metres per second.</summary>
    public Vector3 m_speed;
    public RotateTo m_rotateTo;
    public RotateType m_rotateType;
    public Number m_turningSpeed;

    /// <summary>Degrees to the side of the turn target. Stays from one use to the next.</summary>
    public Number m_relAngle;

    public AnimType m_animType;
    public readonly Dictionary<AnimType, string> m_mapAnimType = [];

    /// <summary>The combo windows of this state's clips, by clip name.</summary>
    public readonly Dictionary<string, List<ComboWindow>> m_comboFrames = [];

    /// <summary>The most and the least stamina that a single use of this state has cost in the match.</summary>
    public int maxStaminaCost;
    public int minStaminaCost = int.MaxValue;

    public string curAction => m_curAction;

    /// <summary>Seconds since entry.</summary>
    public Number time => m_time;

    /// <summary>The ball the player holds, else the ball in play.</summary>
    public UBasketball? m_ball => m_player.m_ball ?? m_match.mCurScene.mBall;

    /// <summary>The clips that the views prepare for playing over a movement clip.</summary>
    public virtual string[]? GetMixingAnimationList() => null;

    public virtual void OnEnter(PlayerState? lastState)
    {
        m_rotateTo = RotateTo.eNone;
        m_rotateType = RotateType.eDirect;
        m_speed = Vector3.zero;
        m_accelerate = Vector3.zero;
        m_bMoveForward = true;
        m_blendMode = true;
        m_turningSpeed = Number.zero;
        curStaminaCost = 0;
        m_time = Number.zero;
    }

    /// <summary>Whether entering counts as a new use of the skill.</summary>
    public virtual bool IsNewSkill(PlayerState? lastState) => true;

    public virtual bool IsInCombo(int comboId)
    {
        if (!m_comboFrames.TryGetValue(m_curAction, out var windows))
            return false;
        foreach (var window in windows)
            if (window.valid && window.keyFrame.blockableId == comboId)
                return true;
        return false;
    }

    public virtual void Update(Number fDeltaTime)
    {
        if (!m_initialized)
        {
            CollectComboFrames();
            m_initialized = true;
        }
        m_time += fDeltaTime;
        UpdateComboWindows();
        UpdateMotion(fDeltaTime);
        if (m_rotateTo != RotateTo.eNone)
            UpdateTurn(fDeltaTime);
        DrainStaminaInAOD(fDeltaTime);
    }

    /// <summary>The clip has brought the player back to the ground.</summary>
    public virtual void OnGround() => m_speed = Vector3.zero;

    /// <summary>Ends the action when its clip is over. Runs after the clips have moved on.</summary>
    public virtual void LateUpdate(Number fDeltaTime)
    {
        if (m_curAction.Length == 0 || !IsActionDone())
            return;
        m_stateMachine.NotifyOnActionDone();
        _OnActionDone();
    }

    public virtual bool IsCommandValid(Command cmd) => m_validStateTransactions.Contains(cmd);

    public virtual void OnExit()
    {
        TraceExit();
        maxStaminaCost = System.Math.Max(curStaminaCost, maxStaminaCost);
        minStaminaCost = System.Math.Min(curStaminaCost, minStaminaCost);
        m_rotateTo = RotateTo.eNone;
        m_speed = Vector3.zero;
        m_accelerate = Vector3.zero;
        m_turningSpeed = Number.zero;
        if (m_comboFrames.TryGetValue(m_curAction, out var windows))
            foreach (var window in windows)
                window.valid = false;
        m_player.m_blockable.Clear();
    }

    public void AddValidStateTrasition(Command cmd) => m_validStateTransactions.Add(cmd);

    /// <summary>Seconds after entry at which the action ends, so that one clip blends into the other.</summary>
    protected virtual Number _GetActionDoneTime(string fromAction, string toAction)
    {
        var playing = m_player.animMgr.GetPlayInfo(fromAction);
        return GetClipEnd(playing) - AnimationManager.BlendConfig.GetLength(fromAction, toAction) + m_actionDelayTime;
    }

    /// <summary>The movement clip that the action blends into when it ends.</summary>
    protected virtual string _GetBlendAction()
    {
        if (m_player.m_bMovedWithBall)
            return GetClip(State.eHold, AnimType.B_TYPE_0);
        if (m_player.m_moveType == MoveType.eMT_Run)
            return GetClip(State.eRun, GetBallSide() ?? AnimType.N_TYPE_1);
        return GetClip(State.eStand, GetBallSide()
            ?? (m_player.m_team.m_role == GameMatch.MatchRole.eDefense ? AnimType.N_TYPE_2 : AnimType.N_TYPE_1));
    }

    protected virtual void _OnActionDone() { }

    protected void Accept(params ReadOnlySpan<Command> commands)
    {
        foreach (var command in commands)
            m_validStateTransactions.Add(command);
    }

    bool IsActionDone()
    {
        var playing = m_player.animMgr.GetPlayInfo(m_curAction);
        if (playing.animData == null)
            return true;
        if (!m_blendMode || playing.animData.wrapMode != AnimationManager.WrapMode.Once)
            return !playing.isPlaying;
        var doneTime = _GetActionDoneTime(m_curAction, _GetBlendAction());
        return m_time > doneTime || Math.Abs(m_time - doneTime) < m_match.deltaTime / 3;
    }

    void CollectComboFrames()
    {
        m_player.m_animAttributes.GetAnimAttr(m_eState, out var attributes);
        foreach (var attribute in attributes)
        {
            if (attribute.GetKeyFrame("Combo") is not PlayerAnimAttribute.KeyFrame_Combo keyFrame)
                continue;
            if (!m_comboFrames.TryGetValue(attribute.strAnim, out var windows))
                m_comboFrames.Add(attribute.strAnim, windows = []);
            windows.Add(new ComboWindow(keyFrame));
        }
    }

    void UpdateComboWindows()
    {
        if (!m_comboFrames.TryGetValue(m_curAction, out var windows) || m_player.animMgr.curPlayInfo is not { } playing)
            return;
        var frameRate = m_player.animMgr.GetFrameRate(m_curAction);
        foreach (var window in windows)
        {
            var key = window.keyFrame;
            if ((Number)key.frame / frameRate < playing.realTime)
                window.valid = true;
            if ((Number)(key.frame + key.blockFrame) / frameRate < playing.realTime)
                window.valid = false;
        }
    }

    void UpdateMotion(Number fDeltaTime)
    {
        if (m_speed == Vector3.zero && m_accelerate == Vector3.zero)
            return;
        m_speed += m_accelerate * fDeltaTime;
        if (m_bMoveForward)
        {
            // The length goes into the rotation, not into the result: only speeds of 1 are turned without distortion.
            var velocity = m_player.rotation * m_speed.magnitude * m_speed.normalized;
            m_player.MoveTowards(m_player.forward, m_turningSpeed, fDeltaTime, velocity);
        }
        else
        {
            m_player.Move(fDeltaTime, m_speed);
        }
    }

    void UpdateTurn(Number fDeltaTime)
    {
        if (GetTurnDirection() is not { } direction)
            return;
        if (m_relAngle != Number.zero)
            direction = Quaternion.AngleAxis(m_relAngle, Vector3.up) * direction;
        if (Vector3.Angle(m_player.forward, direction) < FACING_TOLERANCE)
        {
            m_rotateTo = RotateTo.eNone;
        }
        else if (m_rotateType == RotateType.eSmooth)
        {
            m_player.forward = Vector3.Slerp(m_player.forward, direction, m_turningSpeed * fDeltaTime);
        }
        else
        {
            m_player.forward = direction;
            m_rotateTo = RotateTo.eNone;
        }
    }

    Vector3? GetTurnDirection()
    {
        if (m_rotateTo == RotateTo.eBackToBasket)
            return -m_player.dirToBasket;
        var target = m_rotateTo switch
        {
            RotateTo.eBall => m_ball?.position,
            RotateTo.eDefenseTarget => m_player.m_defenseTarget?.position,
            _ => m_basket.m_vShootTarget,
        };
        return target is { } point ? MatchUtils.HorizonalNormalized(point, m_player.position) : null;
    }

    void TraceExit()
    {
        var tracer = m_match.tracer;
        if (!tracer.enabled)
            return;
        var playing = m_player.animMgr.curPlayInfo;
        tracer.Log(TraceType.PlayerStateExit, m_player.index, (int)m_eState, playing?.clipName ?? "",
            playing?.time ?? Number.zero, m_time, m_player.position, m_player.rotation);
    }
}
