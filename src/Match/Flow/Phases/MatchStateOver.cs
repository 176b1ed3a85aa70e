namespace Courtlark.Match;

/// <summary>The end. What follows is the client's.</summary>
public class MatchStateOver(MatchStateMachine owner) : MatchState(owner, State.eOver)
{
    public static readonly Number DELAY_TIME = 2;

    /// <summary>The end has been set up, and its views may start.</summary>
    public bool endingPlaying;

    public override void OnEnter(MatchState? lastState)
    {
        Debug.LogFormat("Enter MatchStateOver, HomeScore:{0} AwayScore:{1}", m_match.m_homeScore, m_match.m_awayScore);
        m_match.over = true;
        endingPlaying = false;
        m_match.m_ruler.m_toCheckBallTeam = null;
        foreach (var player in Players)
        {
            player.m_stamina?.ResetStamina();
            SetCatching(player, false);
            Freeze(player);
            ResetAI(player);
        }
        m_match.playerMgr.RefreshKings();
        m_match.StartCoroutine(After(DELAY_TIME, Over));
    }

    public void Over()
    {
        Debug.Log("MatchStateOver.Over");
        foreach (var ball in m_match.mCurScene.balls)
        {
            ball.m_owner?.DropBall(Vector3.zero);
            ball.Reset();
            ball.SetInitPos(Vector3.zero);
        }
        foreach (var player in Players)
            player.m_StateMachine.SetState(PlayerState.State.eNone);
        endingPlaying = true;
    }

    public override bool IsCommandValid(Command command) => false;
}
