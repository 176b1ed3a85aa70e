namespace Courtlark.Match;

/// <summary>A proposal to switch to a state, with its weight in the draw.</summary>
public readonly record struct AIStateTransaction(AIState? m_from, AIState m_to, Number m_odds, bool m_bForce);

/// <summary>Drives one computer player: its states propose weighted switches, one draw a step picks among them.</summary>
public class AISystem
{
    protected readonly AIState?[] m_arStateList = new AIState?[(int)AIState.Type.eMax];
    protected readonly AIState.Type m_initialState;
    protected readonly Vector3 m_rim;
    bool _enable = true;

    public AISystem(GameMatch match, Player player, AIState.Type initialState, uint aiID)
    {
        m_curMatch = match;
        m_player = player;
        m_initialState = initialState;
        AIID = aiID;
    }

    public AIState? m_curState { get; protected set; }
    public Player m_player { get; }
    public GameMatch m_curMatch { get; }
    public AI AI { get; protected set; } = null!;
    public uint AIID { set { } }

    public virtual bool m_enable { get => _enable; set => _enable = value; }

    protected virtual void _BuildAIState() { }
    public virtual void Update(Number fDeltaTime) { }
    public virtual void OnSectorCollided(RoadPathManager.Sector colSector) { }
    public virtual void ArriveAtMoveTarget() { }

    public AIState? GetState(AIState.Type type) => null;
    public void SetTransaction(AIState.Type eNewState) { }
    public void SetTransaction(AIState? newState, Number odds, bool bForceChange) { }
    public void SetTransaction(AIState? newState) { }
    public void SetTransaction(AIState.Type eNewState, Number odds, bool bForceChange) { }
    public bool FindState(AIStateTransaction tran) => false;
    public void _SetAIState(AIState? newState) { }
    public void _SetAIState(AIState? newState, bool bForceChange) { }
    public void Reset() { }
}
