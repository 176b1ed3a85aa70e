using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

/// <summary>A defender who goes for a pass: he waits until the ball is near, then catches or deflects it.</summary>
public class PlayerState_Interception : PlayerState_Skill
{
    string m_cachedAction = "";

    /// <summary>How near the ball is to the meeting point when the clip starts.</summary>
    Number m_fActDistance;
    Number m_fEventTime;
    bool m_bOnEvent;
    bool m_bActing;

    /// <summary>The ball has been seen on its way.</summary>
    bool passReleased;

    public Player? m_passer;
    public Player? m_catcher;

    /// <summary>He catches the ball; otherwise he deflects it.</summary>
    public bool m_bGetBall;

    public PlayerState_Interception(PlayerStateMachine stateMachine, GameMatch match)
        : base(stateMachine, match)
    {
        m_eState = State.eInterception;
    }

    bool IsPassInFlight => m_ball is { m_ballState: BallState.eUseBall_Pass } ball && ball.m_interceptor == m_player;

    /// <summary>Whether the hands can be at the ball in time, and where.</summary>
    public bool CanIntercept(SkillInstance skill, Player passer, Player catcher, out Vector3 ballPos)
    {
        ballPos = Vector3.zero;
        if (m_ball is not { } ball || m_player.CurState() is not (State.eStand or State.eRun or State.eRush or State.eDefense))
            return false;

        var forward = m_player.forward;
        m_player.forward = -passer.GetDirToOther(catcher);
        var reachable = false;
        var clip = _ParseAction(skill.curAction?.action_id ?? "", skill.matchedKeyIdx);
        if (FindBlockTime(clip) is { } time && m_player.GetDistToOther(passer) >= ball.m_passSpeed * time)
            reachable = m_player.NodeAt(SampleNode.Ball, clip, time, out ballPos);
        m_player.forward = forward;
        return reachable;
    }

    protected override void OnEnterSkill(SkillInstance skill, PlayerState? lastState)
    {
        if (m_passer != null && m_catcher != null)
            m_player.forward = -m_passer.GetDirToOther(m_catcher);
        Enable(false);
        m_player.animMgr.GetRootMotion(m_curAction).Reset();
        if (m_player.m_bIsAI)
            m_player.m_aiMgr?.Reset();

        m_fEventTime = FindBlockTime(m_curAction) ?? Number.zero;
        Debug.AssertFormat(m_fEventTime != Number.zero, "Interception, OnBlock time is 0. {0}", m_curAction);
        if (!m_player.NodeAt(SampleNode.Ball, m_curAction, m_fEventTime, out _))
            Debug.LogError("Can not get bone position");
        m_fActDistance = (m_ball?.m_passSpeed ?? Number.zero) * m_fEventTime;
        m_bOnEvent = false;
        m_bActing = false;
        passReleased = false;
        m_cachedAction = m_curAction;
        m_curAction = "";
        Debug.LogFormat("animType: {0}", m_animType);

        m_player.mStatistics.data.interception++;
        m_player.UpdatePlayerMVPScore(m_player);
        m_blendMode = false;
    }

    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (m_curExecSkill == null)
            return;
        if (!m_bActing)
            AwaitBall();
        else if (m_time > m_fEventTime && !m_bOnEvent)
            _OnBlock(leaving: false);
    }

    public override void OnExit()
    {
        // A pass that never left the hands, or ended with somebody else, is no longer his to take.
        if (!m_bOnEvent && IsPassInFlight)
        {
            Debug.LogWarningFormat("PlayerState_Interception:{0} on block event missed!", m_player.m_id);
            _OnBlock(leaving: true);
        }
        base.OnExit();
        // Once play has stopped he may do no more than all others: run about after a foul, then stand still.
        var phase = m_match.m_stateMachine.m_curState;
        if (phase is not (MatchStateBegin or MatchStateOver))
            Enable(true);
        if (phase is MatchStateFoul)
            m_player.m_enableAction = false;
        m_bOnEvent = false;
        m_bActing = false;
    }

    /// <summary>The hand on the side where the ball passes him.</summary>
    protected override string _OnIntepretAction(string lHandActionId, string rHandActionId)
    {
        var left = m_passer != null && m_catcher != null
            && Vector3.Cross(m_passer.GetDirToOther(m_catcher), m_passer.GetDirToOther(m_player)).y < Number.zero;
        m_animType = left ? AnimType.N_TYPE_0 : AnimType.N_TYPE_1;
        Debug.LogFormat("animType: {0}", m_animType);
        return left ? lHandActionId : rHandActionId;
    }

    /// <summary>When the hands are at the ball, in seconds of the clip; none for a clip without attributes.</summary>
    Number? FindBlockTime(string clip)
    {
        if (m_player.m_animAttributes.GetAnimAttrById(State.eInterception, clip) is not { } attributes)
        {
            Debug.LogErrorFormat("Can not find animAttr: {0}", clip);
            return null;
        }
        return attributes.GetKeyFrame("OnBlock") is { } key ? key.frame / m_player.animMgr.GetFrameRate(clip) : Number.zero;
    }

    void Enable(bool enabled)
    {
        m_player.m_enablePickupDetector = enabled;
        m_player.m_enableMovement = enabled;
        m_player.m_enableAction = enabled;
    }

    void AwaitBall()
    {
        if (IsPassInFlight)
        {
            passReleased = true;
            var ball = m_ball!;
            if (MatchUtils.HorizonalDistance(ball.position, ball.m_interceptedPos) > m_fActDistance)
                return;
            m_curAction = m_cachedAction;
            CrossFadeAction(true);
            m_bActing = true;
            m_time = Number.zero;
        }
        else if (passReleased)
        {
            m_stateMachine.SetState(State.eStand);
        }
    }

    /// <param name="leaving">Another state is taking over: only the ball changes hands, the state is not his to choose.</param>
    void _OnBlock(bool leaving)
    {
        m_bOnEvent = true;
        Debug.Log("onblock");
        if (m_ball is not { } ball || m_curExecSkill is not { } skill)
            return;
        if (ball.m_owner is { } owner)
        {
            owner.DropBall(Vector3.zero);
            m_player.Raise(AnimEvent.eStolen);
        }

        if (m_bGetBall)
        {
            m_player.GrabBall(ball, true);
            m_match.m_ruler.m_toCheckBallTeam = m_player.m_team;
            if (!leaving)
                m_stateMachine.SetState(State.eHold);
            m_player.Raise(AnimEvent.ePickupBall);
        }
        else
        {
            if (!m_player.NodeAt(SampleNode.Ball, m_cachedAction, m_fEventTime, out var position))
                position = ball.position;
            ball.OnInterception(position, m_passer?.forward ?? m_player.forward);
        }

        ball.onIntercepted?.Invoke(ball);
        m_player.mStatistics.SkillUsageSuccess(skill.skill.id, true);
        m_player.Raise(AnimEvent.eIntercepted);
    }
}
