using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Client;

/// <summary>The feeder waits for a free ball, and passes the one that he has.</summary>
public sealed class AI_PractiseShoot_Idle(AISystem owner) : DrillState<PractiseBehaviourShoot>(owner, Type.ePractiseShoot_Idle)
{
    public override void OnEnter(AIState? lastState) => m_player.m_dir = -1;

    public override void Update(Number fDeltaTime)
    {
        if (SceneBall is { m_ballState: BallState.eNone or BallState.eLoseBall or BallState.eRebound or BallState.eOnBasket })
            Propose(Type.ePractiseShoot_TraceBall);
        else if (m_player.m_bWithBall && m_player.CurState() != State.ePickup)
            Propose(Type.ePractiseShoot_Pass);
    }
}

public sealed class AI_PractiseShoot_TraceBall(AISystem owner) : DrillState<PractiseBehaviourShoot>(owner, Type.ePractiseShoot_TraceBall)
{
    public override void Update(Number fDeltaTime)
    {
        base.Update(fDeltaTime);
        if (SceneBall is not { m_owner: null } ball)
            Propose(Type.ePractiseShoot_Idle);
        else if (MatchUtils.HorizonalDistance(ball.position, m_player.position) > Number.half)
            PlayerTryMoveToTarget(ball.position.xz.x0z);
    }
}

public sealed class AI_PractiseShoot_Pass(AISystem owner) : AI_Action(owner, Type.ePractiseShoot_Pass, Command.Pass, State.ePass, Type.ePractiseShoot_Idle)
{
    /// <summary>The feeder is listed in the home team, but his own team is still the away side.</summary>
    public override void OnEnter(AIState? lastState) =>
        PracticePass.Choose(m_player, (m_player.m_team.m_side == Team.Side.eAway ? m_match.m_homeTeam : m_match.m_awayTeam).GetMember(0));
}
