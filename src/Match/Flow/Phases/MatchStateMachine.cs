using System.Collections;

namespace Courtlark.Match;

/// <summary>Holds the phases of a match, such as tip-off, play and goal, one object each, and runs the current one.</summary>
public class MatchStateMachine : IEnumerable<MatchState?>
{
    public interface IListener
    {
        void OnEnterState(MatchState? lastState, MatchState state) { }
        void OnExitState(MatchState state) { }
    }

    readonly ListenerList<IListener> _listeners = new() { StrangersWarn = true };
    readonly MatchState?[] m_arStateList = new MatchState?[(int)MatchState.State.eMax];

    public MatchStateMachine(GameMatch owner)
    {
        m_owner = owner;
        CreateStates();
    }

    public MatchState? m_curState { get; private set; }
    public GameMatch m_owner { get; }

    protected virtual void CreateStates()
    {
        Add(new MatchStateOpening(this));
        Add(new MatchStateTipOff(this));
        Add(new MatchStateBegin(this));
        Add(new MatchStatePlaying(this));
        Add(new MatchStateGoal(this));
        Add(new MatchStateGoalSpecial(this));
        Add(new MatchStateOver(this));
        Add(new MatchStateOverTime(this));
        Add(new MatchStateFoul(this));
        Add(new MatchStateShowRule(this));
        Add(new MatchStateFreeThrowStart(this));
        Add(new MatchStatePlayerCloseUp(this));
    }

    protected void Add(MatchState state) => m_arStateList[(int)state.m_eState] = state;

    public MatchState? GetState(MatchState.State id) =>
        (uint)id < (uint)m_arStateList.Length ? m_arStateList[(int)id] : null;

    /// <summary>False when there is no such phase. The old one has been left then, and none is current.</summary>
    public bool SetState(MatchState.State id, bool bForceChange = false)
    {
        if (m_curState?.m_eState == id && !bForceChange)
            return true;
        var last = m_curState;
        if (last != null)
        {
            last.OnExit();
            NotifyOnExitState(last);
        }

        var from = last?.m_eState ?? MatchState.State.eNone;
        Debug.LogFormat("{2} MatchState from state: {0} to state: {1}", from, id, m_owner.curGameUpdateID);
        m_owner.tracer.Log(TraceType.MatchStateTrans, (int)from, (int)id, (PrecNumber)m_owner.m_gameTime.remainingTime);

        m_curState = GetState(id);
        if (m_curState is not { } state)
        {
            Debug.LogErrorFormat("Can not find state: {0}", id);
            return false;
        }

        // On entry a phase may switch on at once; then the listeners hear of the later one first.
        state.OnEnter(last);
        if (m_owner.tracer.enabled)
        {
            foreach (var player in m_owner.playerMgr.m_Players)
                m_owner.tracer.Log(TraceType.PlayerPosRotOnMatchStateTrans, player.index, (int)state.m_eState, player.position, player.rotation);
        }
        NotifyOnEnterState(last, state);
        return true;
    }

    public void GameUpdate(Number fDeltaTime) => m_curState?.GameUpdate(fDeltaTime);

    public void AddListener(IListener? listener, int priority = 0) => _listeners.Add(listener, priority);
    public void RemoveListener(IListener? listener) => _listeners.Remove(listener);

    public void NotifyOnEnterState(MatchState? lastState, MatchState state) =>
        _listeners.Tell(lastState, state, static (listener, lastState, state) => listener.OnEnterState(lastState, state));

    public void NotifyOnExitState(MatchState state) => _listeners.Tell(state, static (listener, state) => listener.OnExitState(state));

    /// <summary>All slots by id, the empty ones too.</summary>
    public IEnumerator<MatchState?> GetEnumerator() => ((IEnumerable<MatchState?>)m_arStateList).GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
