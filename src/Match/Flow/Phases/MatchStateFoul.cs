namespace Courtlark.Match;

/// <summary>The pause after the attack clock ran out; then the other side attacks.</summary>
public class MatchStateFoul(MatchStateMachine owner) : MatchState(owner, State.eFoul)
{
    readonly Number m_waitTime = 2;

    /// <summary>Kept when something else ends the pause.</summary>
    Number m_timeCounter;
    GameMatch.MatchRole m_homeTeamMatchRole;

    public override void OnEnter(MatchState? lastState)
    {
        m_homeTeamMatchRole = m_match.m_homeTeam.m_role;
        foreach (var player in Players)
        {
            ResetAI(player);
            player.m_enableAction = false;
            player.m_withBallTime = Number.zero;
        }
        m_match.m_gameTime.StopBoth();
    }

    public override void GameUpdate(Number fDeltaTime)
    {
        if (m_timeCounter < m_waitTime)
        {
            m_timeCounter += fDeltaTime;
            return;
        }
        m_timeCounter = Number.zero;
        if (m_match.m_homeTeam.m_role == m_homeTeamMatchRole)
            m_match.m_ruler.SwitchRole();
        m_stateMachine.SetState(State.eBegin);
    }

    public override bool IsCommandValid(Command command) => false;
}
