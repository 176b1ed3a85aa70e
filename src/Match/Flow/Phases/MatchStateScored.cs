namespace Courtlark.Match;

/// <summary>What both phases after a goal have in common: the points, the fame of a decisive shot, and what follows.</summary>
public abstract class MatchStateScored(MatchStateMachine owner, MatchState.State state) : MatchState(owner, state)
{
    public Player? m_goalOwner;

    /// <param name="keyShots">Shots that tie count as well.</param>
    protected void Score(bool keyShots)
    {
        var points = m_match.GetScore(m_match.mCurScene.mBall?.m_pt ?? 0);
        if (m_goalOwner is { } scorer)
            JudgeDecisiveShot(scorer, points, keyShots);
        m_match.AddSideScore(m_match.m_offenseTeam?.m_side ?? Team.Side.eNone, points);
        m_match.NotifyOnWatchMatchInfoChange((uint)m_match.m_homeScore, (uint)m_match.m_awayScore, m_match.m_config.room_id);
        m_match.m_gameTime.StopBoth();
    }

    /// <summary>A goal may have decided the match.</summary>
    protected void LineUp()
    {
        if (m_match.IsDecided)
            m_match.MatchTimeUp();
        else
            m_stateMachine.SetState(State.eBegin);
    }

    public override void OnExit()
    {
        m_match.InitPlayerStatus();
        m_goalOwner = null;
        if (m_match.EnableSwitchRole())
            m_match.m_ruler.SwitchRole();
    }

    void JudgeDecisiveShot(Player scorer, int points, bool keyShots)
    {
        var clock = m_match.m_gameTime;
        var data = scorer.mStatistics.data;
        if (clock.m_bTimeUp)
        {
            // From the scorer's side: behind or level before the goal, and where it leads to.
            var before = m_match.m_homeScore - m_match.m_awayScore;
            if (scorer.m_team.m_side == Team.Side.eAway)
                before = -before;
            var after = before + points;
            if (before <= 0 && after > 0)
            {
                data.kill_goal = 1;
                scorer.UpdatePlayerMVPScore(scorer);
                m_match.NotifyOnCriticalShoot(true);
                scorer.NotifyOnStatisticsUpdated(PlayerStatistics.StatType.CriticalShoot, scorer.mStatistics);
            }
            if (keyShots && before < 0 && after == 0)
            {
                data.key_shot = 1;
                scorer.UpdatePlayerMVPScore(scorer);
            }
        }
        else if (clock.m_b24TimeUp)
        {
            if (clock.m_bOverTime)
            {
                data.kill_goal = 1;
                if (keyShots)
                    data.key_shot = 1;
            }
            else
            {
                m_match.NotifyOnCriticalShoot(false);
                data.buzzer_beater++;
            }
            scorer.UpdatePlayerMVPScore(scorer);
        }
    }
}
