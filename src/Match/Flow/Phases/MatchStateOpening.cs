namespace Courtlark.Match;

/// <summary>The opening show of the court. A tap skips it.</summary>
public class MatchStateOpening(MatchStateMachine owner) : MatchState(owner, State.eOpening)
{
    /// <summary>Seconds.</summary>
    public Number duration = 5;

    public override void OnEnter(MatchState? lastState)
    {
        foreach (var player in Players)
        {
            SetCatching(player, false);
            Freeze(player);
            ResetAI(player);
            player.m_StateMachine.SetState(PlayerState.State.eNone);
            player.m_inputDispatcher?.onScreenTouched += PlayerCloseUp;
        }
        m_match.m_gameTime.StopBoth();
        duration = m_match.sceneInfo.openingShows[m_match.openingShowIndex].duration;
        m_match.StartCoroutine(After(duration, () =>
        {
            if (IsCurrent)
                PlayerCloseUp();
        }));
    }

    public override void OnExit()
    {
        foreach (var player in Players)
            player.m_inputDispatcher?.onScreenTouched -= PlayerCloseUp;
    }

    public void PlayerCloseUp() => m_stateMachine.SetState(State.ePlayerCloseUp);
}
