namespace Courtlark.Match;

/// <summary>The states of one player: a movement and an action layer, each holding one state at a time.</summary>
public sealed class PlayerStateMachine
{
    public interface IListener
    {
        void PreEnterState(PlayerState? lastState, PlayerState state);
        void OnEnterState(PlayerState? lastState, PlayerState state);
        void OnActionDone();
        void OnExitState(PlayerState state);
        void OnCollided(Player collidedPlayer);
    }

    readonly ListenerList<IListener> _listeners = new();
    readonly PlayerState?[] m_parallelStates = new PlayerState?[(int)ParallalLayer.eMax];

    /// <summary>Called with the state that was in the layer before, and the new one.</summary>
    public Action<PlayerState?, PlayerState>? onStateChanged;

    public PlayerStateMachine(Player owner) => m_owner = owner;

    public Player m_owner { get; }

    /// <summary>What occupied the target layer when the last change was asked for.</summary>
    public PlayerState? m_lastState { get; private set; }

    /// <summary>The state objects by id; some ids have none.</summary>
    public PlayerState?[] m_arStateList { get; private set; } = [];

    public PseudoRandom attackRandom { get; } = new();

    /// <summary>Every skill that the player has used in this match.</summary>
    public HashSet<int> allSkillIDs { get; } = [];

    /// <summary>The action, else the movement state; none before the first state is entered.</summary>
    public PlayerState? m_curState => m_parallelStates[(int)ParallalLayer.eAction] ?? m_parallelStates[(int)ParallalLayer.eMovement];

    public bool IsRunning => false;
    public bool IsInParallelState => false;

    public bool SetState(PlayerState.State state) => false;
    public bool SetState(PlayerState? state) => false;
    public bool SetState(PlayerState.State state, bool bForceChange) => false;
    public bool SetState(PlayerState? state, bool bForceChange) => false;

    /// <summary>Changes only the layer of the state and lets the other one run on.</summary>
    public bool SetParallalState(PlayerState.State state) => false;
    public bool SetParallalState(PlayerState.State state, bool bForceChange) => false;
    public bool SetParallalState(PlayerState? state, bool bForceChange) => false;

    /// <summary>Puts a variant in the place of the state with its id, and returns that one.</summary>
    public PlayerState? ReplaceState(PlayerState state) => null;

    public PlayerState? GetState(PlayerState.State state) => null;
    public PlayerState? GetCurState(ParallalLayer layer) => m_parallelStates[(int)layer];

    /// <summary>Whether the pass can be made without interrupting the run.</summary>
    public bool IsMatchRunPassCondition(SkillInstance? skill) => false;

    public void Update(Number fDeltaTime) { }
    public void InitAnimMovementSpeed() { }
    public void AddListener(IListener? listener, int priority) => _listeners.Add(listener, priority);
    public void RemoveListener(IListener listener) => _listeners.Remove(listener);
    public void NotifyPreEnterState(PlayerState? lastState, PlayerState state) { }
    public void NotifyOnEnterState(PlayerState? lastState, PlayerState state) { }
    public void NotifyOnExitState(PlayerState state) { }
    public void NotifyOnActionDone() { }
    public void NotifyOnCollided(Player collidedPlayer) { }
}
