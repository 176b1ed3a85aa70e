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
        if (HasRules) m_match.m_gameTime.StopBoth();
        else End();
    }

    public override void OnExit()
    {
        foreach (var player in Players) player.m_inputDispatcher?.onEndShowRule -= End;
    }

    public override bool IsCommandValid(Command command) => false;

    public void End() => m_stateMachine.SetState(State.eOpening);

    bool HasRules => m_match.matchType is MatchType.MT_BULLFIGHT or MatchType.MT_GRABPOINT or MatchType.MT_GRABZONE
        or MatchType.MT_MASSBALL or MatchType.MT_ULTIMATE21 or MatchType.MT_REBOUND_STORM or MatchType.MT_BLOCK_STORM
        or MatchType.MT_SPECALTRIN;
}
