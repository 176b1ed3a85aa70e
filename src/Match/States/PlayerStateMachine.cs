/*
 * Keeps a player's state objects in a list by id and runs at most one of them in each layer,
 * movement and action. SetState empties both layers before the new state goes in, while
 * SetParallalState empties the layer of that state alone. Both send a change through Leave and
 * Enter, which tell the listeners and call OnExit and OnEnter in a fixed order. Enter can nest,
 * because a listener or the new state may ask for another state at once; during Leave the shared
 * leaving flag refuses such requests. Update steps whatever the layers hold.
 */
namespace Courtlark.Match;

/// <summary>The states of one player: a movement and an action layer, each holding one state at a time.</summary>
public sealed class PlayerStateMachine
{
    const uint BIG_HIT_TALENT = 2025;

    /// <summary>A pass that the player stops for, whatever else he can do.</summary>
    const uint STANDING_PASS = 3303;

    public interface IListener
    {
        void PreEnterState(PlayerState? lastState, PlayerState state) { }
        void OnEnterState(PlayerState? lastState, PlayerState state) { }
        void OnActionDone() { }
        void OnExitState(PlayerState state) { }
        void OnCollided(Player collidedPlayer) { }
    }

    readonly ListenerList<IListener> _listeners = new();
    readonly PlayerState?[] m_parallelStates = new PlayerState?[(int)ParallalLayer.eMax];
    /// <summary>
    /// True while Leave makes the exit calls. SetState and SetParallalState then return false, so
    /// an exiting state or its listeners can't fill a slot that is about to be cleared.
    /// </summary>
    bool leaving;

    /// <summary>Called with the state that was in the layer before, and the new one.</summary>
    public Action<PlayerState?, PlayerState>? onStateChanged;

    public PlayerStateMachine(Player owner)
    {
        // Must come first: CreateStates reads the match from m_owner, and the states are given
        // this machine while it is still being built.
        m_owner = owner;
        CreateStates();
    }

    public Player m_owner { get; }

    /// <summary>What the layer did before its latest change.</summary>
    public PlayerState? m_lastState { get; private set; }

    /// <summary>The state objects by id; some ids have none.</summary>
    public PlayerState?[] m_arStateList { get; private set; } = [];

    public PseudoRandom attackRandom { get; } = new();

    /// <summary>Every skill that the player has used in this match.</summary>
    public HashSet<int> allSkillIDs { get; } = new(16);

    /// <summary>The action, else the movement state; none before the first state is entered.</summary>
    public PlayerState? m_curState => GetCurState(ParallalLayer.eAction) ?? GetCurState(ParallalLayer.eMovement);

    public bool IsRunning => GetCurState(ParallalLayer.eMovement)?.m_eState == PlayerState.State.eRun;

    public bool IsInParallelState =>
        GetCurState(ParallalLayer.eMovement) != null && GetCurState(ParallalLayer.eAction) != null;

    public bool SetState(PlayerState.State state) => SetState(GetState(state), false);
    public bool SetState(PlayerState? state) => SetState(state, false);
    public bool SetState(PlayerState.State state, bool bForceChange) => SetState(GetState(state), bForceChange);

    /// <summary>Leaves both layers and enters the state. A state that is being left has no say in what follows it.</summary>
    public bool SetState(PlayerState? state, bool bForceChange)
    {
        if (leaving || state == null || state.m_eState >= PlayerState.State.eMax)
            return false;
        var layer = state.m_eState is PlayerState.State.eStand or PlayerState.State.eHold or PlayerState.State.eRun
            ? ParallalLayer.eMovement
            : ParallalLayer.eAction;
        // Taken from the layer that the new state goes into. A dunk set by SetState leaves the
        // movement layer empty, so unless that is filled meanwhile, a following SetState to eStand
        // passes null as the previous state, not the dunk. m_lastState is written even if the next
        // check ends the call.
        var previous = m_lastState = GetCurState(layer);
        // Compares objects, not ids: a variant put in by ReplaceState counts as new even while the
        // state it replaced is active. A repeated request returns true and touches neither layer,
        // unless it is forced or m_isMagicBreaked is set; then the state exits and enters again.
        if (state == previous && !bForceChange && !m_owner.m_isMagicBreaked)
            return true;
        for (var slot = ParallalLayer.eMovement; slot < ParallalLayer.eMax; slot++)
            Leave(slot);
        return Enter(layer, previous, state, TraceType.PlayerStateTrans);
    }

    public bool SetParallalState(PlayerState.State state) => SetParallalState(GetState(state), false);
    public bool SetParallalState(PlayerState.State state, bool bForceChange) => SetParallalState(GetState(state), bForceChange);

    /// <summary>Changes only the layer of the state and lets the other one run on.</summary>
    public bool SetParallalState(PlayerState? state, bool bForceChange)
    {
        if (leaving || state == null || state.m_eState >= PlayerState.State.eMax)
            return false;
        // eHold counts as an action here and as movement in SetState, so when set through this
        // method it can run beside eRun.
        var layer = state.m_eState is PlayerState.State.eStand or PlayerState.State.eRun
            ? ParallalLayer.eMovement
            : ParallalLayer.eAction;
        var previous = m_lastState = GetCurState(layer);
        // Compares ids, where SetState compares objects, so a variant with the id of the active
        // state isn't entered without bForceChange.
        if (state.m_eState == previous?.m_eState && !bForceChange)
            return true;
        Leave(layer);
        return Enter(layer, previous, state, TraceType.PlayerStateTransP);
    }

    /// <summary>Puts a variant in the place of the state with its id. A replaced state that is active stays so until its layer changes.</summary>
    public PlayerState? ReplaceState(PlayerState state)
    {
        // The id must lie within the list: unlike GetState, this doesn't check it, and the list is
        // empty if CreateStates found no match. The result is null when the id had no state;
        // otherwise passing it back in undoes the swap.
        var replaced = m_arStateList[(int)state.m_eState];
        m_arStateList[(int)state.m_eState] = state;
        return replaced;
    }

    /// <summary>
    /// The cast to uint turns a negative id into a huge one, -1 into 4294967295, so one comparison
    /// rejects both ends.
    /// </summary>
    public PlayerState? GetState(PlayerState.State state) =>
        (uint)state < (uint)m_arStateList.Length ? m_arStateList[(int)state] : null;

    public PlayerState? GetCurState(ParallalLayer layer) => m_parallelStates[(int)layer];

    /// <summary>Whether the pass can be made without interrupting the run.</summary>
    public bool IsMatchRunPassCondition(SkillInstance? skill) =>
        skill != null && IsRunning
        && !PlayerState_Pass.IsFarThrow(skill.skill.id) && skill.skill.id != STANDING_PASS
        && m_owner.m_skillSystem.GetSkillList(Command.Pass).Find(GameConst.REBOUND_AND_PASS) != null;

    /// <summary>
    /// Reads each slot when its turn comes. A state that swaps itself out here is replaced at once,
    /// but a successor in the same or an earlier slot has its first Update in the next step.
    /// </summary>
    public void Update(Number fDeltaTime)
    {
        // A state that is set into a later layer by an earlier one still runs in this step.
        for (var slot = 0; slot < m_parallelStates.Length; slot++)
            m_parallelStates[slot]?.Update(fDeltaTime);
    }

    /// <summary>Makes the movement clips keep pace with the player's speeds.</summary>
    public void InitAnimMovementSpeed()
    {
        Bind(PlayerMovement.Type.eDefense, "defenseForward", "defenseBackward", "defenseLeft", "defenseRight");
        Bind(PlayerMovement.Type.eRunWithoutBall, "backward", "run");
        Bind(PlayerMovement.Type.eRunWithBall, "runWithBallL", "runWithBallR", "runSwitchHandRL", "runSwitchHandLR");
        Bind(PlayerMovement.Type.eRushWithoutBall, "rush");
        Bind(PlayerMovement.Type.eRushWithBall, "rushWithBallL", "rushWithBallR");

        void Bind(PlayerMovement.Type type, params ReadOnlySpan<string> clips)
        {
            foreach (var clip in clips)
                m_owner.animMgr.SetSpeed(clip, m_owner.mMovements[(int)type].mAttr.m_playSpeed);
        }
    }

    public void AddListener(IListener? listener, int priority) => _listeners.Add(listener, priority);
    public void RemoveListener(IListener? listener) => _listeners.Remove(listener);

    /// <summary>
    /// A static lambda can't capture anything, so the arguments are handed through Tell and no
    /// closure is allocated per call.
    /// </summary>
    public void NotifyPreEnterState(PlayerState? lastState, PlayerState state) =>
        _listeners.Tell(lastState, state, static (listener, lastState, state) => listener.PreEnterState(lastState, state));

    public void NotifyOnEnterState(PlayerState? lastState, PlayerState state) =>
        _listeners.Tell(lastState, state, static (listener, lastState, state) => listener.OnEnterState(lastState, state));

    public void NotifyOnExitState(PlayerState state) => _listeners.Tell(state, static (listener, state) => listener.OnExitState(state));

    /// <summary>
    /// Leave and Enter don't raise this, so a change of state alone doesn't report an action as
    /// done.
    /// </summary>
    public void NotifyOnActionDone() => _listeners.Tell(static listener => listener.OnActionDone());

    public void NotifyOnCollided(Player collidedPlayer) =>
        _listeners.Tell(collidedPlayer, static (listener, collidedPlayer) => listener.OnCollided(collidedPlayer));

    /// <summary>
    /// Listeners hear of the exit before the state's own OnExit runs. The slot still holds the
    /// state during both calls, so GetCurState gives the leaving state until they are over.
    /// </summary>
    void Leave(ParallalLayer layer)
    {
        if (GetCurState(layer) is not { } state)
            return;
        leaving = true;
        NotifyOnExitState(state);
        state.OnExit();
        leaving = false;
        m_parallelStates[(int)layer] = null;
    }

    /// <summary>False when the entry itself has led to another state, which has then been reported instead.</summary>
    bool Enter(ParallalLayer layer, PlayerState? previous, PlayerState state, TraceType trace)
    {
        // Stored before the notice, so that listeners asking GetCurState see the new state, and a
        // nested change finds it and makes it exit.
        m_parallelStates[(int)layer] = state;
        NotifyPreEnterState(previous, state);
        // A listener has put another state in this layer. The nested call has already made this
        // one exit, so going on would enter a state that has left. Such a state gets OnExit
        // without OnEnter.
        if (GetCurState(layer) != state)
            return false;
        state.OnEnter(previous);
        // OnEnter may itself ask for another state. Stopping here keeps the overtaken state out of
        // the trace, onStateChanged and OnEnterState.
        if (GetCurState(layer) != state)
            return false;
        m_owner.match.tracer.Log(trace, m_owner.index, (int)(previous?.m_eState ?? 0), (int)state.m_eState,
            (int)state.m_rotateTo, (int)state.m_rotateType, state.m_turningSpeed, state.m_speed,
            m_owner.position, m_owner.rotation);
        onStateChanged?.Invoke(previous, state);
        NotifyOnEnterState(previous, state);
        return true;
    }

    void CreateStates()
    {
        // Without a match the list stays empty, GetState gives null and setting a state by id
        // returns false.
        if (m_owner.match is not { } match)
        {
            Debug.LogError("Can not create states without game match.");
            return;
        }
        m_arStateList = new PlayerState?[(int)PlayerState.State.eMax];
        Add(new PlayerState_None(this, match));
        Add(new PlayerState_Hold(this, match));
        Add(new PlayerState_Stand(this, match));
        Add(new PlayerState_Run(this, match));
        Add(new PlayerState_Rush(this, match));
        Add(new PlayerState_FallGround(this, match));
        Add(new PlayerState_PrepareToShoot(this, match));
        Add(new PlayerState_Shoot(this, match));
        Add(new PlayerState_Pickup(this, match));
        Add(new PlayerState_Steal(this, match));
        Add(new PlayerState_Stolen(this, match));
        Add(new PlayerState_Crossed(this, match));
        Add(new PlayerState_CrossedDown(this, match));
        Add(new PlayerState_Disturb(this, match));
        Add(new PlayerState_Defense(this, match));
        Add(new PlayerState_PickAndRollJump(this, match));
        Add(new PlayerState_PickAndRoll(this, match));
        Add(new PlayerState_BePickedAndRolled(this, match));
        Add(new PlayerState_CrossOver(this, match));
        Add(new PlayerState_CutIn(this, match));
        Add(new PlayerState_BackToBack(this, match));
        Add(new PlayerState_BackToBackForward(this, match));
        Add(new PlayerState_BackCompete(this, match));
        Add(new PlayerState_BackToStand(this, match));
        Add(new PlayerState_BackTurnRun(this, match));
        Add(new PlayerState_BackBlock(this, match));
        Add(new PlayerState_BackDown(this, match));
        Add(new PlayerState_DefenseCross(this, match));
        Add(new PlayerState_Rebound(this, match));
        Add(new PlayerState_Dunk(this, match));
        Add(new PlayerState_Layup(this, match));
        Add(new PlayerState_Interception(this, match));
        Add(new PlayerState_Boxout(this, match));
        Add(new PlayerState_BoxoutCompete(this, match));
        Add(new PlayerState_BoxoutKnocked(this, match));
        Add(new PlayerState_FallLostBall(this, match));
        Add(new PlayerState_Knocked(this, match));
        Add(new PlayerState_Block(this, match));
        Add(new PlayerState_Pass(this, match));
        Add(new PlayerState_Catch(this, match));
        Add(new PlayerState_RequireBall(this, match));
        Add(new PlayerState_BodyThrowCatch(this, match));
        Add(new PlayerState_FollowingDunk(this, match));
        Add(new PlayerState_AlleyoopPass(this, match));
        Add(new PlayerState_AlleyoopDunk(this, match));
        Add(new PlayerState_Blocked(this, match));
        Add(new PlayerState_BoxoutTurnRound(this, match));
        Add(new PlayerState_ReboundingBall(this, match));
        Add(new PlayerState_FailBlock(this, match));
        Add(new PlayerState_FadeAttackAndPass(this, match));
        Add(new PlayerState_DefenseCrossStealBall(this, match));
        Add(new PlayerState_FakeShootAndLayup(this, match));
        Add(new PlayerState_ReboundFallDown(this, match));
        Add(new PlayerState_BackBlockSteal(this, match));
        Add(new PlayerState_VirtualBoxoutTrueRun(this, match));
        Add(new PlayerState_WendrelStep(this, match));
        Add(new PlayerState_Fall(this, match));
        Add(new PlayerState_DefenseCrossStealBallEarly(this, match));
        // Checked once, while the machine is built, so the talents must be in m_buffSystem before
        // that. A talent gained later adds no state here.
        if (m_owner.m_buffSystem.specialTalentId.Contains(BIG_HIT_TALENT))
            Add(new PlayerState_BackToBackAndBigHit(this, match));
        Add(new PlayerState_CoverBack(this, match));
        Add(new PlayerState_DunkHitFall(this, match));
        Add(new PlayerState_FollowingLayup(this, match));

        // The place comes from the state's own m_eState, so its constructor must have set that id.
        // A second state with the same id would push out the first.
        void Add(PlayerState state) => m_arStateList[(int)state.m_eState] = state;
    }
}
