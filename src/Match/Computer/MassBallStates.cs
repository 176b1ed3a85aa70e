namespace Courtlark.Match;

public class AI_MassBall_Init(AISystem owner) : AI_PartyInit(owner, AIState.Type.eMassBall_Init, AIState.Type.eMassBall_TraceBall);

/// <summary>Fetches a ball, preferably a special one, and shoots it.</summary>
public class AI_MassBall_TraceBall(AISystem owner) : AIState(owner, AIState.Type.eMassBall_TraceBall)
{
    readonly List<(UBasketball Ball, Number Distance)> nearest = [];
    readonly List<(UBasketball Ball, Number Distance)> rivalNearest = [];
    readonly List<UBasketball> looseBalls = [];
    UBasketball? targetBall;

    /// <summary>The chosen ball, as long as it is on the court.</summary>
    UBasketball? Target => targetBall != null && m_match.mCurScene.balls.Contains(targetBall) ? targetBall : null;

    public override void OnEnter(AIState? lastState) => m_player.m_dir = -1;

    public override void Update(Number fDeltaTime)
    {
        if (Target is { m_pickable: true } wanted && !m_player.m_bWithBall)
            PlayerTryMoveToTarget(wanted.position);
        else
            m_player.m_dir = -1;
        base.Update(fDeltaTime);
        if (m_match.mCurScene.balls.Count == 0 || !m_match.IsInState(MatchState.State.ePlaying))
            m_player.m_dir = -1;
        if (Target is { } target && (target == m_player.m_ball || !target.m_pickable))
            targetBall = null;
    }

    public override void OnTick()
    {
        var target = Target;
        if (target == null && !m_player.m_bWithBall)
            targetBall = SelectTargetBall();
        else if (target?.m_owner != null && target.m_owner != m_player)
            targetBall = null;
        if (m_player.m_bWithBall && m_player.m_StateMachine.m_curState?.IsCommandValid(Command.Shoot) == true)
            Shoot();
    }

    UBasketball? SelectTargetBall()
    {
        if (m_match.mCurScene.balls.Count == 0)
            return null;
        return m_match.level == GameMatch.Level.Easy ? SelectRandomBall() : SelectBestBall();
    }

    UBasketball? SelectRandomBall()
    {
        looseBalls.Clear();
        foreach (var ball in m_match.mCurScene.balls)
            if (ball.m_ballState == BallState.eLoseBall)
                looseBalls.Add(ball);
        return looseBalls.Count == 0 ? null : looseBalls[m_match.m_random.Range(0, looseBalls.Count - 1)];
    }

    UBasketball? SelectBestBall()
    {
        var balls = m_match.mCurScene.balls;
        if (AIUtils.SortBallListByDistance(balls, m_player.position, nearest).Count == 0)
            return null;
        var special = FindSpecial(balls);
        if (special.Ball == null)
            return nearest[0].Ball;
        if (special.Distance <= GameMatch_MassBall.MAX_SPECIAL_BALL_DIST)
            return special.Ball;
        var normal = nearest.Find(AIUtils.NotSpecial);
        return normal.Ball != null && special.Distance - normal.Distance > GameMatch_MassBall.SPECIAL_BALL_DIST_DIFF_THRESHOLD
            ? normal.Ball
            : special.Ball;
    }

    /// <summary>The nearest one, without the one that the rival gets first.</summary>
    (UBasketball? Ball, Number Distance) FindSpecial(List<UBasketball> balls)
    {
        UBasketball? rivals = null;
        if (m_player.rivalTeam.GetMember(0) is { m_bWithBall: false } rival)
        {
            rivals = AIUtils.SortBallListByDistance(balls, rival.position, rivalNearest).Find(AIUtils.IsSpecial).Ball;
            if (rivals != null && AIUtils.CanArriveBefore(m_player, rival, rivals.position))
                rivals = null;
        }
        foreach (var entry in nearest)
            if (entry.Ball.m_special && entry.Ball != rivals)
                return entry;
        return default;
    }

    void Shoot()
    {
        if (m_match.level == GameMatch.Level.Hard)
            AIUtils.PositionAndShoot(Type.eMassBall_Positioning, Type.eMassBall_Shoot, m_match, m_player);
        else
            Propose(Type.eMassBall_Shoot);
    }
}

public class AI_MassBall_Positioing(AISystem owner) : AIState(owner, AIState.Type.eMassBall_Positioning)
{
    public override void ArriveAtMoveTarget() => Propose(Type.eMassBall_Shoot);
}

public class AI_MassBall_Shoot(AISystem owner) : AI_PartyShoot(owner, AIState.Type.eMassBall_Shoot, AIState.Type.eMassBall_TraceBall)
{
    protected override Command ChooseCommand() => m_player.area == Area.eSpecial ? Command.Layup : Command.Shoot;
}
