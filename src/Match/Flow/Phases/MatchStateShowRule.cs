namespace Courtlark.Match;

/// <summary>Shows the rules of a party mode until a player closes them. Other matches have none to show.</summary>
public class MatchStateShowRule(MatchStateMachine owner) : MatchState(owner, State.eShowRule)
{
    public override void OnEnter(MatchState? lastState)
    {
        foreach (var player in Players)
        {
            ResetAI(player);
            Freeze(player);
            player.m_inputDispatcher?.onEndShowRule += End;
        }
        if (m_match.HasRules)
            m_match.m_gameTime.StopBoth();
        else
            End();
    }

    public override void OnExit()
    {
        foreach (var player in Players)
            player.m_inputDispatcher?.onEndShowRule -= End;
    }

    public override bool IsCommandValid(Command command) => false;

    public void End() => m_stateMachine.SetState(State.eOpening);
}
