namespace Courtlark.Match;

/// <summary>
/// The rules that no player's action decides: who attacks, who must take the ball out beyond the arc first, how far the
/// sides stand apart before a possession, and which pass counts as an assist.
/// </summary>
public class GameRuler
{
    /// <summary>How far from the three-point line the sides are kept during the set-up.</summary>
    public static readonly Number F_KEEP_DIST_DEFENSE = Number.half;
    public static readonly Number F_KEEP_DIST_OFFENSE = Number.half;

    /// <summary>Seconds until the ball is in play.</summary>
    public Number prepareTime = 4;
    public bool m_bToCheckBall;
    Team? _toCheckBallTeam;

    /// <summary>How long after a pass a goal counts as assisted, in seconds.</summary>
    public Number m_fAssistTime = 5;
    public Player? m_assistor;
    public Player? m_assistee;
    public readonly GameMatch m_match;

    /// <summary>Runs while a goal would count as assisted.</summary>
    readonly MatchUtils.Timer timer;

    public GameRuler(GameMatch match)
    {
        m_match = match;
        timer = new(m_fAssistTime, OnAssistTimeUp, -1) { stop = true };
    }

    /// <summary>Who must take the ball out beyond the arc. Listeners are told before the flag changes.</summary>
    public Team? m_toCheckBallTeam
    {
        get => _toCheckBallTeam;
        set
        {
            if (_toCheckBallTeam == value)
                return;
            _toCheckBallTeam = value;
            if (value != null)
                m_match.NotifyOnCheckBall();
            else
                m_match.NotifyOnEndCheckBall();
            m_bToCheckBall = value != null;
        }
    }

    public Team? toCheckBallTeam => _toCheckBallTeam;

    public void Update(Number deltaTime) => timer.Update(deltaTime);

    public void SwitchRole()
    {
        var home = m_match.m_homeTeam;
        var away = m_match.m_awayTeam;
        switch (home.m_role)
        {
            case GameMatch.MatchRole.eDefense:
                home.m_role = GameMatch.MatchRole.eOffense;
                away.m_role = GameMatch.MatchRole.eDefense;
                break;
            case GameMatch.MatchRole.eOffense:
                home.m_role = GameMatch.MatchRole.eDefense;
                away.m_role = GameMatch.MatchRole.eOffense;
                break;
            default:
                GiveAttackToBallOwner();
                break;
        }
        foreach (var player in m_match.playerMgr.m_Players)
            player.DisableTalent(TalentCondition.SwitchRole);
        m_match.NotifyOnSwitchRole();
    }

    void GiveAttackToBallOwner()
    {
        var owner = m_match.mCurScene.mBall?.m_owner;
        if (owner == null)
        {
            Debug.LogError("Ball owner is null.");
            return;
        }
        owner.m_team.m_role = GameMatch.MatchRole.eOffense;
        owner.m_defenseTarget?.m_team.m_role = GameMatch.MatchRole.eDefense;
    }

    /// <summary>Keeps attackers outside the arc and defenders inside it while a possession is set up.</summary>
    public void ConstrainMovementOnBegin(Number fCurTime)
    {
        if (prepareTime < fCurTime)
            return;
        foreach (var player in m_match.playerMgr.m_Players)
        {
            KeepApart(player);
            m_match.tracer.Log(TraceType.PlayerPosOnBeginConstrain, player.index, player.position);
        }
    }

    void KeepApart(Player player)
    {
        var ground = m_match.mCurScene.mGround;
        var defends = player.m_team.m_role == GameMatch.MatchRole.eDefense;
        var distance = defends ? F_KEEP_DIST_DEFENSE : F_KEEP_DIST_OFFENSE;
        var inside = ground.In3PointRange(player.position.xz, -distance);
        if (inside == defends)
            return;
        var radius = defends ? ground.m3PointRadius - distance : ground.m3PointRadius + distance;
        var onFloor = ground.v3PtCenter + (player.position.xz - ground.v3PtCenter).normalized * radius;
        player.position = new Vector3(onFloor.x, player.position.y, onFloor.y);
    }

    public void SetAssist(Player? assistor, Player? assistee)
    {
        timer.Reset();
        timer.stop = false;
        m_assistor = assistor;
        m_assistee = assistee;
        if (assistor == null || assistee?.m_StateMachine.m_curState?._CheckOpenShoot() != true)
            return;
        assistor.SetPlayerEvent(Player.EventType.GoodPass);
        assistor.mStatistics.open_pass_times++;
        assistor.UpdatePlayerMVPScore(assistor);
    }

    public void ResetAssist()
    {
        timer.stop = true;
        OnAssistTimeUp();
    }

    public void OnAssistTimeUp() => m_assistor = m_assistee = null;
}
