namespace Courtlark.Match;

/// <summary>A proposal to switch to a state, with its weight in the draw.</summary>
/// <param name="m_bForce">Enter the state again if it is the current one.</param>
public readonly record struct AIStateTransaction(AIState? m_from, AIState m_to, Number m_odds, bool m_bForce);

/// <summary>Drives one computer player: its states propose weighted switches, one draw a step picks among them.</summary>
public class AISystem
{
    static readonly Number RANDOM_INPUT_INTERVAL = 2;

    /// <summary>For players whose row is missing and who find no row 0 either.</summary>
    static readonly AI fallback = new() { delay = new(0, 200) };

    /// <summary>What the player can do; the rest is empty.</summary>
    protected readonly AIState?[] m_arStateList = new AIState?[(int)AIState.Type.eMax];
    protected readonly AIState.Type m_initialState;
    public readonly Vector3 m_rim;

    readonly List<AIStateTransaction> m_statesCandidates = new(16);
    readonly MatchUtils.Timer m_randInput;
    Number m_totalOdds;
    bool _enable = true;

    public AISystem(GameMatch match, Player player, AIState.Type initialState, uint aiID)
    {
        AIID = aiID;
        m_player = player;
        m_curMatch = match;
        m_rim = match.mCurScene.mBasket.m_rim.center;
        _BuildAIState();
        m_initialState = initialState;
        _SetAIState(GetState(initialState));
        player.m_moveHelper.onMoveToTarget += ArriveAtMoveTarget;
        m_randInput = new(RANDOM_INPUT_INTERVAL, _RandomInput, -1);
    }

    public AIState? m_curState { get; private set; }
    public Player m_player { get; }
    public GameMatch m_curMatch { get; }

    /// <summary>How well the player plays.</summary>
    public AI AI { get; private set; } = fallback;

    public uint AIID
    {
        set
        {
            var table = ConfigManager.Instance.GetConfig<AIConfig>();
            AI = table.GetConfig(value) ?? table.configs.GetValueOrDefault(0u, fallback);
        }
    }

    public virtual bool m_enable
    {
        get => _enable;
        set
        {
            if (value == _enable)
                return;
            _enable = value;
            if (value)
                return;
            m_player.m_moveHelper.StopMove(MoveType.eMT_Stand);
            // The odds of what is dropped here still count in the next draw.
            m_statesCandidates.Clear();
            Reset();
        }
    }

    protected virtual void _BuildAIState() => Add(
        new AI_Init(this), new AI_Idle(this), new AI_Defense(this), new AI_TraceBall(this), new AI_CheckBall(this),
        new AI_Shoot(this), new AI_FakeShoot(this), new AI_CrossOver(this), new AI_DefenseBack(this), new AI_Pass(this),
        new AI_Positioning(this), new AI_Block(this), new AI_Steal(this), new AI_Dunk(this), new AI_Layup(this),
        new AI_Rebound(this), new AI_CutIn(this), new AI_Boxout(this), new AI_BodyThrowCatch(this), new AI_PickAndRoll(this));

    protected void Add(params ReadOnlySpan<AIState> states)
    {
        foreach (var state in states)
            m_arStateList[(int)state.m_eType] = state;
    }

    public virtual void Update(Number fDeltaTime)
    {
        if (!m_enable)
            return;
        m_randInput.Update(fDeltaTime);
        m_curState?.Update(fDeltaTime);
        _Think();
    }

    /// <summary>The player shares a place of the court with another one.</summary>
    public virtual void OnSectorCollided(RoadPathManager.Sector colSector) { }

    public virtual void ArriveAtMoveTarget() => m_curState?.ArriveAtMoveTarget();

    public AIState? GetState(AIState.Type type)
    {
        if ((uint)type >= (uint)m_arStateList.Length)
            return null;
        var state = m_arStateList[(int)type];
        if (state == null)
            Debug.LogErrorFormat("Unsupported state: {0}", type);
        return state;
    }

    public void SetTransaction(AIState.Type eNewState) => SetTransaction(GetState(eNewState));
    public void SetTransaction(AIState? newState) => SetTransaction(newState, 100, false);
    public void SetTransaction(AIState.Type eNewState, Number odds, bool bForceChange) => SetTransaction(GetState(eNewState), odds, bForceChange);

    /// <summary>Of several proposals of one state in a step only the first counts.</summary>
    public void SetTransaction(AIState? newState, Number odds, bool bForceChange)
    {
        if (newState == null)
            return;
        var proposal = new AIStateTransaction(m_curState, newState, odds, bForceChange);
        if (FindState(proposal))
            return;
        m_curMatch.tracer.Log(TraceType.AIStateCandidate, m_player.index, TypeOf(m_curState), (int)newState.m_eType, odds);
        m_statesCandidates.Add(proposal);
        m_totalOdds += odds;
    }

    public bool FindState(AIStateTransaction tran)
    {
        foreach (var proposal in m_statesCandidates)
            if (proposal.m_to == tran.m_to)
                return true;
        return false;
    }

    public void _SetAIState(AIState? newState) => _SetAIState(newState, false);

    public void _SetAIState(AIState? newState, bool bForceChange)
    {
        if (newState == null || newState == m_curState && !bForceChange)
            return;
        var lastState = m_curState;
        lastState?.OnExit();
        m_curMatch.tracer.Log(TraceType.AIStateTrans, m_player.index, TypeOf(lastState), (int)newState.m_eType);
        m_curState = m_arStateList[(int)newState.m_eType];
        if (m_curState == null)
            Debug.LogErrorFormat("Can not find state: {0}", newState.m_eType);
        else
            m_curState.OnEnter(lastState);
    }

    public void Reset() => _SetAIState(m_arStateList[(int)m_initialState], true);

    void _Think()
    {
        if (m_statesCandidates.Count == 0)
            return;
        if (Number.Approximately(m_totalOdds, Number.zero))
        {
            m_statesCandidates.Clear();
            return;
        }

        var chosen = Draw();
        m_statesCandidates.Clear();
        m_totalOdds = Number.zero;
        _SetAIState(chosen.m_to, chosen.m_bForce);
    }

    /// <summary>Rounding may leave the draw above all shares; then the last proposal is taken.</summary>
    AIStateTransaction Draw()
    {
        var draw = m_curMatch.m_random.value;
        var sum = Number.zero;
        foreach (var proposal in m_statesCandidates)
        {
            sum += proposal.m_odds / m_totalOdds;
            if (draw < sum)
                return proposal;
        }
        return m_statesCandidates[^1];
    }

    /// <summary>Some moves follow the stick, so a computer player gets a random stick direction.</summary>
    void _RandomInput() =>
        m_player.m_curInputDir = m_player.operMode == Player.OperMode.AI ? m_curMatch.m_random.Range(-1, 16) : -1;

    static int TypeOf(AIState? state) => (int)(state?.m_eType ?? 0);
}
