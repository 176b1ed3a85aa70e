namespace Courtlark.Match;

/// <summary>The camera shows the players; then the mode says how play starts.</summary>
public class MatchStatePlayerCloseUp(MatchStateMachine owner) : MatchState(owner, State.ePlayerCloseUp)
{
    public static readonly Number BEGIN_WAIT_TIME = 5;

    public override void OnEnter(MatchState? lastState)
    {
        m_match.SetCloseupPos();
        foreach (var player in Players)
        {
            if (player.operMode == Player.OperMode.None)
                player.operMode = Player.OperMode.AI;
            ResetAI(player);
            Freeze(player);
            player.m_StateMachine.SetState(PlayerState.State.eStand);
        }
        m_match.m_gameTime.StopBoth();
        m_match.StartCoroutine(After(BEGIN_WAIT_TIME, () =>
        {
            // The match may have ended meanwhile.
            if (IsCurrent)
                m_match.OnReady();
        }));
    }

    public override void OnExit()
    {
        foreach (var player in Players)
            Free(player);
    }

    public override bool IsCommandValid(Command command) => false;
}
