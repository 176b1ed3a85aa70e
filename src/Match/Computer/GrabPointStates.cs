namespace Courtlark.Match;

public class AI_GrabPoint_Init(AISystem owner) : AI_PartyInit(owner, AIState.Type.eGrabPoint_Init, AIState.Type.eGrabPoint_TracePoint);

/// <summary>Runs to the point on the court, a moment after it has appeared. With the ball, decides when to shoot.</summary>
public class AI_GrabPoint_TracePoint : AIState
{
    readonly MatchUtils.Timer timerTracePoint;
    GameMatch_GrabPoint.Point? targetPoint;

    public AI_GrabPoint_TracePoint(AISystem owner) : base(owner, Type.eGrabPoint_TracePoint) =>
        timerTracePoint = new(GameMatch_GrabPoint.TRACE_POINT_DELAY, TracePoint, -1) { stop = true };

    GameMatch_GrabPoint.Point? CurrentPoint => (m_match as GameMatch_GrabPoint)?.curPoint;

    public override void OnEnter(AIState? lastState) => targetPoint = null;

    public override void Update(Number fDeltaTime)
    {
        if (!m_match.IsInState(MatchState.State.ePlaying))
            return;
        base.Update(fDeltaTime);
        if (targetPoint != CurrentPoint)
        {
            m_player.m_moveHelper.StopMove(MoveType.eMT_Stand);
            targetPoint = null;
            timerTracePoint.stop = true;
        }
        timerTracePoint.Update(fDeltaTime);
    }

    public override void OnTick()
    {
        if (CurrentPoint is not { } point)
            return;
        if (!m_match.IsInState(MatchState.State.ePlaying))
        {
            m_player.m_dir = -1;
        }
        else if (point != targetPoint)
        {
            targetPoint = point;
            timerTracePoint.SetTimer(GameMatch_GrabPoint.TRACE_POINT_DELAY);
            timerTracePoint.stop = false;
        }
        if (m_player.m_bWithBall)
            DecideOnShot(point);
    }

    /// <summary>At the higher levels the point comes first, as long as the player wins the race to it.</summary>
    void DecideOnShot(GameMatch_GrabPoint.Point point)
    {
        if (m_match.level != GameMatch.Level.Easy)
        {
            if (m_player.rivalTeam.GetMember(0) is { } rival && AIUtils.CanArriveBefore(m_player, rival, point.position))
                return;
            if (m_match.level == GameMatch.Level.Hard)
            {
                AIUtils.PositionAndShoot(Type.eGrabPoint_Positioning, Type.eGrabPoint_Shoot, m_match, m_player);
                return;
            }
        }
        Propose(Type.eGrabPoint_Shoot);
    }

    void TracePoint()
    {
        timerTracePoint.stop = true;
        if (CurrentPoint is { } point)
            PlayerTryMoveToTarget(point.position);
    }
}

public class AI_GrabPoint_Positioning(AISystem owner) : AIState(owner, AIState.Type.eGrabPoint_Positioning)
{
    public override void ArriveAtMoveTarget()
    {
        if (m_player.m_bWithBall)
            Propose(Type.eGrabPoint_Shoot);
    }
}

public class AI_GrabPoint_Shoot(AISystem owner) : AI_PartyShoot(owner, AIState.Type.eGrabPoint_Shoot, AIState.Type.eGrabPoint_TracePoint);
