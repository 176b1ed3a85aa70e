namespace Courtlark.Match;

/// <summary>The pause after a goal.</summary>
public class MatchStateGoal(MatchStateMachine owner) : MatchStateScored(owner, State.eGoal)
{
    Number m_fCurTime;
    readonly Number m_fWaitTime = 3;

    /// <summary>The scorer has landed and is released.</summary>
    public bool readyForPlay;

    public override void OnEnter(MatchState? lastState)
    {
        readyForPlay = false;
        foreach (var player in Players)
        {
            player.operMode = Player.OperMode.None;
            Freeze(player);
            SetCatching(player, false);
        }
        var ball = m_match.mCurScene.mBall;
        m_goalOwner = ball?.m_actor ?? m_goalOwner ?? ball?.m_owner;
        CloseFourPointSpot();
        Score(keyShots: true);
        m_fCurTime = Number.zero;
        TellOutfits();
    }

    public override void GameUpdate(Number fDeltaTime)
    {
        if (m_match.mCurScene.mBall is not { } ball)
            return;
        if (m_fCurTime > m_fWaitTime)
        {
            GoOn();
            return;
        }
        if (m_goalOwner?.m_StateMachine is { m_curState.m_eState: PlayerState.State.eStand or PlayerState.State.eRun or PlayerState.State.eRush } states
            && ball.m_ballState == BallState.eLoseBall)
        {
            states.SetState(PlayerState.State.eNone);
            m_goalOwner = null;
            readyForPlay = true;
        }
        m_fCurTime += fDeltaTime;
    }

    void GoOn()
    {
        if (m_match.m_gameTime.m_bOverTime)
        {
            m_match.GameOver();
            return;
        }
        LineUp();
        m_fCurTime = Number.zero;
    }

    public override bool IsCommandValid(Command command) => false;

    void CloseFourPointSpot()
    {
        var spots = m_match._point4Pos;
        if (m_match.onGoal4pointIndex >= spots.Count || m_goalOwner?.CheckIn4Point() != true)
            return;
        spots.RemoveAt(m_match.onGoal4pointIndex);
        m_match.onGoal4pointIndex = 0;
    }

    void TellOutfits()
    {
        var lead = m_match.m_homeScore - m_match.m_awayScore;
        foreach (var player in Players)
        {
            var leads = player.m_team.m_side == Team.Side.eHome == lead >= 1;
            player.NotifyOnPlayerFashionDeformation(
                leads ? FashionDeformationCondition.moreThanScore : FashionDeformationCondition.lessThanScore, (uint)System.Math.Abs(lead));
            player.NotifyOnPlayerFashionDeformation(FashionDeformationCondition.teamScore, (uint)m_match.GetSideScore(player.m_team.m_side));
        }
    }
}
