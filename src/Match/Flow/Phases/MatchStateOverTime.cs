namespace Courtlark.Match;

/// <summary>Announces over time; small matches go on without.</summary>
public class MatchStateOverTime(MatchStateMachine owner) : MatchState(owner, State.eOverTime)
{
    /// <summary>How long the announcement comes in and stays, in seconds.</summary>
    public static readonly Number DURATION = new Number(2, 500) + new Number(2, 667);

    MatchUtils.Timer? _timer;

    public override void OnEnter(MatchState? lastState)
    {
        foreach (var player in Players)
        {
            player.m_dir = -1;
            player.m_toSkillInstance = null;
            player.m_bToCatch = false;
            player.m_bOnGround = true;
            player.m_passTarget = null;
            if (player.m_bWithBall)
                player.DropBall(Vector3.zero);
            SetCatching(player, false);
            Freeze(player);
            ResetAI(player);
            player.m_StateMachine.SetState(PlayerState.State.eNone);
        }
        if (m_match.mCurScene.mBall is { } ball)
        {
            ball.Reset();
            ball.SetInitPos(Vector3.zero);
        }
        m_match.m_gameTime.StopBoth();
        if (m_match.m_homeTeam.GetMemberCount() is 1 or 2)
            OnOverTimeFinish();
        else
            _timer = new MatchUtils.Timer(DURATION, OnOverTimeFinish, -1);
    }

    public override void GameUpdate(Number fDeltaTime) => _timer?.Update(fDeltaTime);

    public override void OnExit() => _timer = null;

    public void OnOverTimeFinish() => m_match.EnterOverTime();
}
