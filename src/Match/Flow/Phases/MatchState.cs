namespace Courtlark.Match;

/// <summary>A phase of the match. It lives as long as the match, and is entered and left many times.</summary>
public abstract class MatchState(MatchStateMachine stateMachine, MatchState.State state) : PlayerActionEventHandler.IListener
{
    public enum State
    {
        eNone = 0,
        eOpening = 1,
        eBegin = 2,
        ePlaying = 3,
        eGoal = 4,
        eGoalSpecial = 5,
        eFoul = 6,
        eOver = 7,
        eTipOff = 8,
        eShowRule = 11,
        eFreeThrowStart = 15,
        ePlayerCloseUp = 16,
        eOverTime = 17,
        eMax = 18,
    }

    public readonly State m_eState = state;
    public readonly GameMatch m_match = stateMachine.m_owner;
    public readonly MatchStateMachine m_stateMachine = stateMachine;

    protected List<Player> Players => m_match.playerMgr.m_Players;
    protected bool IsCurrent => m_stateMachine.m_curState == this;

    public virtual void OnEnter(MatchState? lastState) { }

    /// <summary>Every phase hears the events of every player, whether it is current or not.</summary>
    public virtual void OnEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context)
    {
        if (animEvent == PlayerActionEventHandler.AnimEvent.ePass && m_match.mCurScene.mBall is { m_interceptor: null, m_catcher: { } catcher })
            catcher.m_bToCatch = true;
    }

    public virtual void PreEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context) { }
    public virtual void GameUpdate(Number fDeltaTime) { }
    public virtual void OnExit() { }
    public virtual bool IsCommandValid(Command command) => true;

    /// <summary>No action, no movement, no picking up.</summary>
    protected static void Freeze(Player player)
    {
        player.m_enablePickupDetector = false;
        player.m_enableMovement = false;
        player.m_enableAction = false;
    }

    protected static void Free(Player player)
    {
        player.m_enableAction = true;
        player.m_enableMovement = true;
        player.m_enablePickupDetector = true;
    }

    protected static void SetCatching(Player player, bool enable) => player.m_catchHelper?.enabled = enable;

    protected static void ResetAI(Player player)
    {
        if (player.operMode == Player.OperMode.AI)
            player.m_aiMgr?.Reset();
    }

    protected System.Collections.IEnumerator After(Number seconds, Action action)
    {
        yield return new WaitMatchTime(m_match, seconds);
        action();
    }
}
