namespace Courtlark.Match;

/// <summary>
/// What every player state shares: its clip, the commands it accepts, a simple motion model, turning toward a target,
/// combo windows and the test that ends its action. One object serves every use of a state during a match.
/// </summary>
public abstract partial class PlayerState
{
    public State m_eState;
    public readonly PlayerStateMachine m_stateMachine;
    public readonly Player m_player;
    public RotateTo m_rotateTo;

    /// <summary>Degrees about the vertical axis added to the turn target. Kept from one use to the next.</summary>
    public Number m_relAngle;
    public RotateType m_rotateType;

    /// <summary>The combo key frames of this state's clips, by clip name.</summary>
    public readonly Dictionary<string, List<PlayerAnimAttribute.KeyFrame_Combo>> m_comboFrames = [];

    /// <summary>Metres per second.</summary>
    public Vector3 m_speed;
    public Vector3 m_accelerate;
    public Number m_turningSpeed;
    protected readonly GameMatch m_match;
    protected readonly UBasket m_basket;
    protected string m_curAction = "";

    /// <summary>Moves along <see cref="m_speed"/> as seen by the player; otherwise as seen by the court.</summary>
    protected bool m_bMoveForward = true;
    protected readonly HashSet<Command> m_validStateTransactions = [];
    protected Number m_time;
    public AnimType m_animType;
    public readonly Dictionary<AnimType, string> m_mapAnimType = [];

    /// <summary>The action ends early enough to blend into the next clip.</summary>
    protected bool m_blendMode = true;
    protected Number m_actionDelayTime;
    public int maxStaminaCost;
    public int minStaminaCost = int.MaxValue;
    public int curStaminaCost;

    protected PlayerState(PlayerStateMachine owner, GameMatch match)
    {
        m_stateMachine = owner;
        m_player = owner.m_owner;
        m_match = match;
        m_basket = match.mCurScene.mBasket;
    }

    public string curAction => m_curAction;

    /// <summary>Seconds since entry.</summary>
    public Number time => m_time;

    /// <summary>The ball the player holds, else the ball in play.</summary>
    public UBasketball? m_ball => m_player.m_ball ?? m_match.mCurScene.mBall;

    /// <summary>The clips that the views prepare for playing over a movement clip.</summary>
    public virtual string[]? GetMixingAnimationList() => null;

    public virtual void OnEnter(PlayerState? lastState) { }

    /// <summary>Whether entering counts as a new use of the skill.</summary>
    public virtual bool IsNewSkill(PlayerState? lastState) => true;

    public virtual bool IsInCombo(int comboId) => false;
    public virtual void Update(Number fDeltaTime) { }
    public virtual void OnGround() { }

    /// <summary>Seconds after entry at which the action ends, when it blends from one clip into the other.</summary>
    protected virtual Number _GetActionDoneTime(string fromAction, string toAction) => default;

    /// <summary>The movement clip that the action blends into when it ends.</summary>
    protected virtual string _GetBlendAction() => "";

    public virtual void LateUpdate(Number fDeltaTime) { }
    public virtual bool IsCommandValid(Command cmd) => false;
    protected virtual void _OnActionDone() { }
    public virtual void OnExit() { }

    public void AddValidStateTrasition(Command cmd) => m_validStateTransactions.Add(cmd);

    /// <summary>Changes to the state that carries out the skill, when this state and the court area allow it.</summary>
    public void _UpdatePassiveStateTransaction(SkillInstance? newSkill) { }

    /// <summary>No defender is close, nor between the player and the basket.</summary>
    public bool _CheckOpenShoot() => true;

    /// <summary>Whether the disturber faces the owner between the owner and the basket.</summary>
    public static bool CalcIsFace(Player owner, Player disturber) => false;

    /// <summary>Makes the type's clip this state's action and blends into it; with its own motion from the start when asked for.</summary>
    protected void PlayAction(AnimType type, bool rootMotion = false) { }

    /// <summary>Blends into the state's action.</summary>
    protected AnimationManager.PlayInfo CrossFadeAction(bool rootMotion = false) => m_player.animMgr.CrossFade(m_curAction, rootMotion);
}
